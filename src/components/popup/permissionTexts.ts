export interface PermissionTexts {
  title: string
  content: string
  confirmText: string
  rejectText: string
}

const reasons: Record<string, { title: string; content: string } | undefined> = {
  location: {
    title: '位置权限申请',
    content:
      '栗舟需要您授予定位权限，用于：\n• 提供周边优质推荐服务\n• 显示附近商家和优惠信息\n• 计算配送距离和费用\n\n我们承诺不会获取您的位置信息用于其他用途。',
  },
  camera: {
    title: '相机权限申请',
    content:
      '栗舟需要您授予相机权限，用于：\n• 拍照上传商品图片\n• 扫描二维码获取优惠\n• 拍摄用户头像\n\n我们不会在未经您同意的情况下拍摄或上传照片。',
  },
  album: {
    title: '相册和相机权限申请',
    content:
      '栗舟需要您授予相册权限以及相机权限，用于：\n• 选择图片或拍照上传商品\n• 设置用户头像\n• 分享商品图片\n\n我们只会访问您主动选择的图片，不会浏览您的其他照片。',
  },
  photoLibrary: {
    title: '照片库权限申请',
    content:
      '栗舟需要您授予照片库权限，用于：\n• 选择照片上传商品图片\n• 设置和更新个人头像\n• 分享商品到社交平台\n• 保存优惠券和活动海报\n\n我们仅在您主动选择时访问照片，承诺保护您的隐私安全。',
  },
  record: {
    title: '录音权限申请',
    content:
      '栗舟需要您授予录音权限，用于：\n• 语音搜索商品\n• 录制语音评价\n• 语音客服功能\n\n我们不会在后台录音，只在您主动使用语音功能时录制。',
  },
  push: {
    title: '通知权限申请',
    content:
      '栗舟需要您授予通知权限，用于：\n• 推送优惠活动信息\n• 订单状态更新通知\n• 重要系统消息提醒\n\n您可以随时在设置中关闭通知功能。',
  },
  contact: {
    title: '通讯录权限申请',
    content:
      '栗舟需要您授予通讯录权限，用于：\n• 邀请好友享受优惠\n• 快速分享商品给联系人\n• 客服紧急联系功能\n\n我们不会上传或存储您的通讯录信息。',
  },
}
const otherReason = { title: '权限申请', content: '应用需要相关权限以正常使用功能' }

/** Returns the texts that explain why the app needs a permission. */
export const permissionTexts = (type: string): PermissionTexts => ({
  ...(reasons[type] ?? otherReason),
  confirmText: '去授权',
  rejectText: '拒绝授权',
})
