package app.lizhou.phone;

import android.os.Build;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/** The functions of this plugin are described in src/platform/system/plugin.ts. */
@CapacitorPlugin(name = "PhoneInfo")
public class PhoneInfoPlugin extends Plugin {

    @PluginMethod
    public void getPhoneInfo(PluginCall call) {
        String harmony = harmonyVersion();
        JSObject info = new JSObject();
        info.put("romName", harmony.isEmpty() ? "Android" : "HarmonyOS");
        info.put("romVersion", harmony.isEmpty() ? Build.VERSION.RELEASE : harmony);
        info.put("brand", Build.BRAND);
        info.put("storeChannel", BuildConfig.STORE_CHANNEL);
        call.resolve(info);
    }

    /**
     * Returns a version such as "4.2.0", or an empty text on any other system. Uses reflection, because the Android SDK
     * declares neither of these classes.
     */
    private static String harmonyVersion() {
        try {
            Object brand = Class.forName("com.huawei.system.BuildEx").getMethod("getOsBrand").invoke(null);
            if (!"harmony".equals(brand)) return "";
            Class<?> properties = Class.forName("android.os.SystemProperties");
            return (String) properties.getMethod("get", String.class).invoke(null, "hw_sc.build.platform.version");
        } catch (ReflectiveOperationException | LinkageError other) {
            return "";
        }
    }
}
