namespace Ordovan.GameLogic.UI;

/// <summary>The page about the hours on Sundays in which treasures hold twice as much.</summary>
[Layout("OperationActivityPanel", "DoubleActivityPart")]
public sealed class DoubleActivityPart(SceneObject go) : ISubUI(go)
{
    [Child("Notice")]
    CText mNotice = null!;

    public override void Open(VarStore? store)
    {
        base.Open(store);
        var setting = API.Text.GetGameConfigString(DoubleTime.Setting);
        var isRunning = DoubleTime.IsNow(setting, GameTime.GetLocalDataTime);
        var (from, to) = DoubleTime.Read(setting) ?? ("", "");
        mNotice.text = isRunning
            // "Treasures hold twice as much now!"
            ? API.Text.GetUIString("StaticsFontColorGreen", API.Text.GetUIString("DoubleActivityPart007"))
            : API.Text.GetUIString("DoubleActivityPart008", FormatTime(from), FormatTime(to)); // "Every Sunday from…"

        // Show hours and minutes only.
        static string FormatTime(string time) => time[..Math.Min(time.Length, "HH:mm".Length)];
    }
}
