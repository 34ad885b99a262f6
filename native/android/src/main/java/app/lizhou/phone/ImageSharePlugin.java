package app.lizhou.phone;

import android.content.Intent;
import android.net.Uri;
import androidx.core.content.FileProvider;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;
import java.util.ArrayList;

/** The functions of this plugin are described in src/platform/share/plugin.ts. */
@CapacitorPlugin(name = "ImageShare")
public class ImageSharePlugin extends Plugin {

    @PluginMethod
    public void shareImages(PluginCall call) {
        try {
            ArrayList<Uri> pictures = new ArrayList<>();
            for (String path : call.getArray("paths").<String>toList()) {
                File file = new File(Uri.parse(path).getPath());
                pictures.add(FileProvider.getUriForFile(getContext(), getContext().getPackageName() + ".fileprovider", file));
            }
            Intent send = new Intent(Intent.ACTION_SEND_MULTIPLE)
                .setType("image/*")
                .setClassName(call.getString("packageName"), call.getString("className"))
                .putParcelableArrayListExtra(Intent.EXTRA_STREAM, pictures)
                .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION | Intent.FLAG_ACTIVITY_NEW_TASK);
            // The chooser would open even if no app accepted the pictures.
            if (send.resolveActivityInfo(getContext().getPackageManager(), 0) == null) throw new IllegalStateException("The app is missing");
            String title = call.getString("chooserTitle");
            getContext().startActivity(title == null ? send : Intent.createChooser(send, title).addFlags(Intent.FLAG_ACTIVITY_NEW_TASK));
            call.resolve();
        } catch (Exception error) {
            call.reject("The pictures can't be shared", error);
        }
    }
}
