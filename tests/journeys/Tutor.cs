using System.Globalization;

/// <summary>A helper that finds out what the tutorial shows at the moment, and touches exactly that.</summary>
static class Tutor
{
    public static bool Talks => SceneView.Find("DialoguePanel/Mask") is not null;

    /// <summary>The frame around what can be touched, or around the place that something must be dragged to.</summary>
    public static SceneObject? Pointer =>
        SceneView.Find("GuidePanel/DisableMask") is not null
            ? null
            : SceneView.Find("GuidePanel/Slide/End")
                ?? (SceneView.Find("GuidePanel/parent") is { Transform: { Count: > 0 } signs } ? signs[0].Owner : null);

    /// <summary>Whether a battle is shown. It can be left at any time.</summary>
    public static bool Fights =>
        In(SceneType.FightScene)
        && API.CommonUI.CloudLoading?.Travelling != true
        && (SceneView.Find(Leave) ?? SceneView.Find(Result)) is not null;

    const string Leave = "FightMainPanel/SubView/Back";
    const string Result = "BattleResultPanel/BtnOk";

    public static void Touch(Driver player)
    {
        if (Fights)
        {
            player.Tap(SceneView.Find(Result) is null ? Leave : Result);
            player.Wait(1);
            return;
        }
        if (Talks)
            player.Tap($"{Screen.Width / 2},{Screen.Height / 3}");
        else if (Pointer is { } pointer)
        {
            if (SceneView.Find("GuidePanel/Slide/Star") is { } from)
                player.Do($"drag {At(from)} {At(pointer)}");
            else
                player.Tap(At(pointer));
        }

        static string At(SceneObject sign) =>
            Hand.Middle(sign) is var middle
                ? string.Create(CultureInfo.InvariantCulture, $"{middle.X},{Screen.Height - middle.Y}")
                : "";
    }
}
