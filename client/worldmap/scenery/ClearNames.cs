namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A component of the map's camera. It hides each name that an element of the main screen would partly cover.
/// </summary>
public sealed class ClearNames : Component
{
    /// <summary>
    /// The number of frames from one check to the next. Checking in every frame would make no visible difference.
    /// </summary>
    const int FramesBetweenChecks = 6;

    /// <summary>A name on the map, and whether it is hidden at the moment.</summary>
    sealed class NameState(AtlasText text)
    {
        public AtlasText Text { get; } = text;
        public bool Covered { get; set; }

        /// <summary>The text for which <see cref="Breadth"/> was measured.</summary>
        public string MeasuredText { get; set; } = "";

        public float Breadth { get; set; }
    }

    static readonly List<NameState> names = [];

    /// <summary>The places of which at least one line is covered.</summary>
    static readonly HashSet<Transform> covered = [];

    static ClearNames() => StaticState.OnReset(names.Clear);

    public static void Add(AtlasText text) => names.Add(new(text));

    protected override void WhenLate()
    {
        if (Time.Frame % FramesBetweenChecks != 0 || Owner.Get<Camera>() is not { } eye)
            return;
        MapText.UpdateScale(eye.Size);
        for (var at = names.Count - 1; at >= 0; at--)
        {
            var name = names[at];
            if (!name.Text.Alive)
            {
                names.RemoveAt(at);
                continue;
            }
            name.Covered = HasText(name.Text) && SceneSign.IsCovered(AreaOf(name, eye));
            if (name.Covered && IsPlaceName(name.Text))
                covered.Add(name.Text.Transform.Parent!);
        }
        foreach (var name in names)
            if (HasText(name.Text))
                Show(
                    name.Text,
                    !name.Covered && !(IsPlaceName(name.Text) && covered.Contains(name.Text.Transform.Parent!))
                );
        covered.Clear();
    }

    static bool HasText(AtlasText text) => text.Owner.Active && text.Text.Length > 0;

    /// <summary>
    /// Returns whether the text is one of a place's two lines. They are hidden together, because the second one alone,
    /// such as "Free", says nothing.
    /// </summary>
    static bool IsPlaceName(AtlasText text) => text.Owner.Name is MapCity.NameLine or MapCity.LordLine;

    static Rect AreaOf(NameState name, Camera eye)
    {
        var text = name.Text;
        if (!ReferenceEquals(name.MeasuredText, text.Text))
        {
            name.MeasuredText = text.Text;
            name.Breadth = text.TextWidth;
        }
        var middle = new Vector2((0.5f - text.Pivot.X) * text.Width, (0.5f - text.Pivot.Y) * text.Height);
        var half = new Vector2(name.Breadth, text.FontSize) / 2;
        var one = At(middle - half);
        var other = At(middle + half);
        var low = Vector2.Min(one, other);
        var size = Vector2.Max(one, other) - low;
        return new(low.X, low.Y, size.X, size.Y);

        Vector2 At(Vector2 place) => CanvasRect.ToScreen(text.Transform.PointToWorld(new(place, 0)), eye);
    }

    /// <summary>Shows or hides a text together with its icon.</summary>
    static void Show(AtlasText text, bool on)
    {
        if (text.Enabled == on)
            return;
        text.Enabled = on;
        for (var at = 0; at < text.Transform.Count; at++)
            if (text.Transform[at].Owner.Get<TexturePicture>() is { } sign)
                sign.Enabled = on;
    }
}
