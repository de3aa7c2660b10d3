namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A component of the map's camera. It hides each name that an element of the main screen would partly cover, and
/// adapts the size of all texts on the map to the zoom.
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
        public bool IsCovered { get; set; }

        /// <summary>The text for which <see cref="MeasuredWidth"/> was measured.</summary>
        public string MeasuredText { get; set; } = "";

        public float MeasuredWidth { get; set; }
    }

    static readonly List<NameState> names = [];

    /// <summary>The places of which at least one line is covered.</summary>
    static readonly HashSet<Transform> coveredPlaces = [];

    static ClearNames() => StaticState.OnReset(names.Clear);

    /// <summary>From now on hides this text while an element of the main screen would partly cover it.</summary>
    public static void Add(AtlasText text) => names.Add(new(text));

    protected override void WhenLate()
    {
        if (Time.Frame % FramesBetweenChecks != 0 || Owner.Get<Camera>() is not { } camera)
            return;
        MapText.UpdateScale(camera.Size);
        for (var i = names.Count - 1; i >= 0; i--)
        {
            var name = names[i];
            if (!name.Text.Alive)
            {
                names.RemoveAt(i);
                continue;
            }
            name.IsCovered = HasText(name.Text) && SceneSign.IsCovered(GetArea(name, camera));
            if (name.IsCovered && IsPlaceName(name.Text))
                coveredPlaces.Add(name.Text.Transform.Parent!);
        }
        foreach (var name in names)
            if (HasText(name.Text))
                Show(
                    name.Text,
                    !name.IsCovered && !(IsPlaceName(name.Text) && coveredPlaces.Contains(name.Text.Transform.Parent!))
                );
        coveredPlaces.Clear();
    }

    static bool HasText(AtlasText text) => text.Owner.Active && text.Text.Length > 0;

    /// <summary>
    /// Returns whether the text is one of a place's two lines. They are hidden together, because the second one alone,
    /// such as "Free", says nothing.
    /// </summary>
    static bool IsPlaceName(AtlasText text) => text.Owner.Name is MapCity.NameLine or MapCity.OwnerLine;

    static Rect GetArea(NameState name, Camera camera)
    {
        var text = name.Text;
        if (!ReferenceEquals(name.MeasuredText, text.Text))
        {
            name.MeasuredText = text.Text;
            name.MeasuredWidth = text.TextWidth;
        }
        var middle = new Vector2((0.5f - text.Pivot.X) * text.Width, (0.5f - text.Pivot.Y) * text.Height);
        var half = new Vector2(name.MeasuredWidth, text.FontSize) / 2;
        var corner = ToScreen(middle - half);
        var oppositeCorner = ToScreen(middle + half);
        var low = Vector2.Min(corner, oppositeCorner);
        var size = Vector2.Max(corner, oppositeCorner) - low;
        return new(low.X, low.Y, size.X, size.Y);

        Vector2 ToScreen(Vector2 place) => CanvasRect.ToScreen(text.Transform.PointToWorld(new(place, 0)), camera);
    }

    /// <summary>Shows or hides a text together with its icon.</summary>
    static void Show(AtlasText text, bool isShown)
    {
        if (text.Enabled == isShown)
            return;
        text.Enabled = isShown;
        for (var i = 0; i < text.Transform.Count; i++)
            if (text.Transform[i].Owner.Get<TexturePicture>() is { } icon)
                icon.Enabled = isShown;
    }
}
