package app.lizhou.phone;

import android.Manifest;
import android.content.ActivityNotFoundException;
import android.content.Context;
import android.content.Intent;
import android.net.Uri;
import android.os.Build;
import android.provider.Settings;
import android.view.View;
import android.view.ViewGroup.MarginLayoutParams;
import android.webkit.WebSettings;
import android.webkit.WebView;
import androidx.activity.result.ActivityResult;
import androidx.core.content.FileProvider;
import androidx.core.graphics.Insets;
import androidx.core.view.ViewCompat;
import androidx.core.view.WindowInsetsCompat;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.ActivityCallback;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;
import java.io.File;

/** The functions of this plugin are described in src/platform/apps/plugin.ts. */
@CapacitorPlugin(
    name = "AndroidApp",
    permissions = {
        @Permission(strings = { Manifest.permission.ACCESS_COARSE_LOCATION, Manifest.permission.ACCESS_FINE_LOCATION }, alias = "location"),
        @Permission(strings = { Manifest.permission.ACCESS_COARSE_LOCATION }, alias = "coarseLocation")
    }
)
public class AndroidAppPlugin extends Plugin {

    @Override
    public void load() {
        // Up to Android 12, the plugins for files ask for access to the phone's whole storage, even when they only use
        // the app's own folders, which need no permission. Capacitor stores the user's answers in these preferences, so
        // this makes it skip the question.
        getContext()
            .getSharedPreferences("PluginPermStates", Context.MODE_PRIVATE)
            .edit()
            .putString(Manifest.permission.READ_EXTERNAL_STORAGE, "granted")
            .putString(Manifest.permission.WRITE_EXTERNAL_STORAGE, "granted")
            .apply();
        WebView page = getBridge().getWebView();
        // Some shops still serve their pictures over plain http.
        page.getSettings().setMixedContentMode(WebSettings.MIXED_CONTENT_COMPATIBILITY_MODE);
        if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.VANILLA_ICE_CREAM) {
            ViewCompat.setOnApplyWindowInsetsListener(page, AndroidAppPlugin::keepUncovered);
        }
    }

    /**
     * Adds margins, because from Android 15 on the system's bars and the keyboard cover the app, and pages don't
     * know how high they are.
     */
    private static WindowInsetsCompat keepUncovered(View page, WindowInsetsCompat window) {
        Insets covered = window.getInsets(
            WindowInsetsCompat.Type.systemBars() | WindowInsetsCompat.Type.displayCutout() | WindowInsetsCompat.Type.ime()
        );
        MarginLayoutParams place = (MarginLayoutParams) page.getLayoutParams();
        place.setMargins(covered.left, covered.top, covered.right, covered.bottom);
        page.setLayoutParams(place);
        return WindowInsetsCompat.CONSUMED;
    }

    @PluginMethod
    public void isInstalled(PluginCall call) {
        boolean opens = getContext().getPackageManager().getLaunchIntentForPackage(call.getString("name")) != null;
        call.resolve(new JSObject().put("value", opens));
    }

    @PluginMethod
    public void openAppSettings(PluginCall call) {
        openFirst(call, details(), new Intent(Settings.ACTION_SETTINGS));
    }

    @PluginMethod
    public void openNotificationSettings(PluginCall call) {
        String name = getContext().getPackageName();
        Intent notifications = new Intent("android.settings.APP_NOTIFICATION_SETTINGS")
            .putExtra("android.provider.extra.APP_PACKAGE", name)
            .putExtra("app_package", name)
            .putExtra("app_uid", getContext().getApplicationInfo().uid);
        openFirst(call, notifications, details());
    }

    @PluginMethod
    public void installApp(PluginCall call) {
        try {
            File file = new File(Uri.parse(call.getString("path")).getPath());
            Uri address;
            if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.N) {
                address = FileProvider.getUriForFile(getContext(), getContext().getPackageName() + ".fileprovider", file);
            } else {
                // The installer of Android 6 only accepts plain files.
                file.setReadable(true, false);
                address = Uri.fromFile(file);
            }
            Intent install = new Intent(Intent.ACTION_INSTALL_PACKAGE)
                .setDataAndType(address, "application/vnd.android.package-archive")
                .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION);
            startActivityForResult(call, install, "installEnded");
        } catch (RuntimeException error) {
            call.reject("The installer can't be opened", error);
        }
    }

    /**
     * Only called if the installation failed or was cancelled. Otherwise the old version of the app has already ended.
     */
    @ActivityCallback
    private void installEnded(PluginCall call, ActivityResult result) {
        call.reject("The app wasn't installed");
    }

    private Intent details() {
        return new Intent(Settings.ACTION_APPLICATION_DETAILS_SETTINGS, Uri.parse("package:" + getContext().getPackageName()));
    }

    /**
     * Opens the first page that exists, because some phones lack a few of them. An exception from a
     * plugin would end the app.
     */
    private void openFirst(PluginCall call, Intent... pages) {
        for (Intent page : pages) {
            try {
                getActivity().startActivity(page);
                call.resolve();
                return;
            } catch (ActivityNotFoundException | SecurityException missing) {
                // Tries the next page.
            }
        }
        call.reject("The settings can't be opened");
    }
}
