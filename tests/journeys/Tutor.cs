using System.Globalization;

/// <summary>What the tutorial shows the player at the moment, and a touch on just that.</summary>
static class Tutor
{
    public static bool Talks => SceneView.Find("DialoguePanel/Mask") is not null;
    public static SceneObject? Pointer => SceneView.Find("GuidePanel/parent") is { Transform: { Count: > 0 } signs } && SceneView.Find("GuidePanel/DisableMask") is null ? signs[0].Owner : null;

    public static void Touch(Driver player)
    {
        if (Talks) player.Tap($"{Screen.Width / 2},{Screen.Height / 3}");
        else if (Pointer is { } pointer)
        {
            var middle = Hand.Middle(pointer);
            player.Tap(string.Create(CultureInfo.InvariantCulture, $"{middle.X},{Screen.Height - middle.Y}"));
        }
    }
}
