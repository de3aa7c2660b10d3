using Ordovan.Logic.InnerCity;

namespace Ordovan.GameLogic.Service;

// The search for the target of a step, if the player can reach it.
public sealed partial class GuideDataService
{
    const string PanelNamespace = "Ordovan.GameLogic.UI.";
    const string HeroList = "UI/GeneralScrollView/ViewPort/Content";
    const int MapSpotSize = 100;
    const int Archers = 2;

    /// <summary>
    /// A place on the canvas of a panel. If the player must drag something, it also contains where the drag starts.
    /// </summary>
    readonly record struct Spot(IPanel Panel, Vector2 Middle, Vector2 Size)
    {
        public Button? Button { get; init; }
        public DragBaseLogic? Drag { get; init; }
        public Vector2 From { get; init; }
        public Vector2 FromSize { get; init; }

        /// <summary>Returns whether another place is so close that the marker doesn't have to move.</summary>
        public bool Near(Spot other) =>
            ReferenceEquals(Panel, other.Panel)
            && Vector2.Distance(Middle, other.Middle) < 2
            && Vector2.Distance(Size, other.Size) < 2;
    }

    Spot? Find(GuidestepInfo step) =>
        (GuideType)step.GuideType switch
        {
            GuideType.Click => FindButton(step),
            GuideType.Slide => FindSlide(step),
            GuideType.InnerBuild => PlotOf(step) is { } plot
                ? FindInCity(step, plot.ModelPosition, new(plot.Width, plot.Height))
                : null,
            GuideType.NPC => SpawnOf(step) is { } place ? FindInCity(step, place, default) : null,
            GuideType.WorldMap => FindOnMap(step),
            _ => null,
        };

    static IPanel? PanelOf(GuidestepInfo step) => Helper.GUI.GetPanel(PanelNamespace + step.PanelName);

    // ---------- targets in windows

    static Spot? FindButton(GuidestepInfo step)
    {
        if (PanelOf(step) is not { Canvas: { } canvas } panel || !panel.IsShow())
            return null;
        if (GetButtonByStepInfoBtnPath(panel, step) is not { Interactable: true, IsBusy: false } button)
            return null;
        var area = CalculateRelativeRect(canvas.Box, button.Transform);
        if (area.Width <= 0 || area.Height <= 0)
            return null;
        var middle = new Vector2(area.X + area.Width / 2, area.Y + area.Height / 2);
        if (!CanClick(canvas, middle, button.Owner))
            return null;
        return new(
            panel,
            step.Pos == default ? middle : step.Pos,
            step.Size == default ? new(area.Width, area.Height) : step.Size
        )
        {
            Button = button,
        };
    }

    static Spot? FindSlide(GuidestepInfo step)
    {
        if (PanelOf(step) is not { Canvas: { } canvas } panel || !panel.IsShow())
            return null;
        if (
            panel.GetChild<DragHandler>(step.GuideValue) is not { Logic: { } logic } place
            || GetButtonByStepInfoBtnPath(panel, step) is not { } button
        )
            return null;
        var to = CalculateRelativeRect(canvas.Box, place.Transform);
        var from = CalculateRelativeRect(canvas.Box, button.Transform);
        // Wait if the row of heroes is still moving into the screen.
        if (MathF.Abs(Middle(from).Y) > canvas.Box.Size.Y / 2)
            return null;
        return new(panel, Middle(to), new(to.Width, to.Height))
        {
            Button = button,
            Drag = logic,
            From = Middle(from),
            FromSize = new(from.Width, from.Height),
        };

        static Vector2 Middle(Rect area) => new(area.X + area.Width / 2, area.Y + area.Height / 2);
    }

    /// <summary>
    /// Returns the button that a step asks the player to click. In a list of heroes, it is the button of a hero who
    /// isn't in any army, preferably one who leads archers.
    /// </summary>
    static Button? GetButtonByStepInfoBtnPath(IPanel panel, GuidestepInfo step)
    {
        if (panel.GetChild(step.ButtonPath) is not { Active: true } found)
            return null;
        if (!step.ButtonPath.Contains(HeroList, StringComparison.Ordinal))
            return found.Get<Button>() ?? Below<Button>(found).FirstOrDefault();
        if (API.DataService.Get<GeneralInfoService>() is not { } heroes)
            return null;
        Button? last = null;
        foreach (var card in Below<HeroItem>(found))
        {
            if (heroes.GetGeneralByUID(card.mGeneral?.strUID) is not { strArmyID.Length: 0 } hero)
                continue;
            last = card.Owner.Get<Button>() ?? Below<Button>(card.Owner).FirstOrDefault();
            if (hero.nSoldier == Archers)
                break;
        }
        return last;
    }

    static List<T> Below<T>(SceneObject parent)
        where T : Component
    {
        var found = new List<T>();
        parent.ListBelow(found, inactiveToo: false);
        return found;
    }

    /// <summary>
    /// Returns whether a click at this point would reach the object, ignoring the overlay of the tutorial itself. If
    /// the object is null, the click must reach the scene.
    /// </summary>
    static bool CanClick(Canvas canvas, Vector2 local, SceneObject? target)
    {
        var at = Pointers.At(
            CanvasRect.ToScreen(canvas.Box.PointToWorld(new(local, 0)), canvas.Camera),
            Helper.GUI.GetPanel<GuidePanel>()?.Canvas
        );
        if (at is null)
            return target is null;
        target ??= Helper.GUI.GetPanel<HeadInfoPanel>()?.UIPrefab;
        for (var above = at.Transform; above is not null; above = above.Parent)
            if (ReferenceEquals(above.Owner, target))
                return true;
        return false;
    }

    /// <summary>Returns the rectangle of an object in the units of another one.</summary>
    public static Rect CalculateRelativeRect(Transform root, Transform child)
    {
        if (child is not CanvasRect box)
            return default;
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (var corner in corners)
        {
            var local = root.PointToLocal(corner);
            min = Vector3.Min(min, local);
            max = Vector3.Max(max, local);
        }
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    // ---------- targets in the city and on the map

    static InnerCityChunkInfo? PlotOf(GuidestepInfo step) =>
        API.DataService.Running<MainCityDataService>()?.GetInnerCityChunkInfo(Tolerant.Int(step.GuideValue));

    static Vector3? SpawnOf(GuidestepInfo step) =>
        MainCitySceneService.Shown is { } city && Tolerant.Int(step.GuideValue.Split(',')[0]) is > 0 and var id
            ? city.SceneHelper.Walkers.FirstOrDefault(walker => walker.GetNpcID() == id)?.Transform.Position
                ?? city.SceneHelper.GetNpcBronPosition(id)
            : null;

    static Spot? FindInCity(GuidestepInfo step, Vector3 place, Vector2 size)
    {
        if (API.Scene.CurSceneType != SceneType.MainCityScene || API.Camera.MainCityCamera is not { } eye)
            return null;
        if (Helper.GUI.GetPanel<HeadInfoPanel>() is not { Canvas: { } canvas } panel || !panel.IsShow())
            return null;
        var onScreen = eye.ToScreen(place);
        var middle = CoordinateHelp.ScreenPointToLocalPointInRectangle(canvas.Box, canvas, new(onScreen.X, onScreen.Y));
        return CanClick(canvas, middle, null)
            ? new(panel, middle + step.Pos, step.Size == default ? size : step.Size)
            : null;
    }

    static Spot? FindOnMap(GuidestepInfo step) =>
        API.Scene.CurSceneType == SceneType.MainScene
        && Helper.GUI.GetPanel<MainPanel>() is { Canvas: { } canvas } panel
        && panel.IsShow()
        && CanClick(canvas, step.Pos, null)
            ? new(panel, step.Pos, step.Size == default ? new(MapSpotSize) : step.Size)
            : null;

    /// <summary>Moves the camera to the target of the step in the city.</summary>
    public void Goto()
    {
        if (API.Scene.CurSceneType != SceneType.MainCityScene || mCurGuideStepInfo is not { } step)
            return;
        var place = (GuideType)step.GuideType switch
        {
            GuideType.InnerBuild => PlotOf(step)?.ModelPosition,
            GuideType.NPC => SpawnOf(step),
            _ => null,
        };
        if (place is { } there)
            MainCitySceneService.Control?.JumpTo(there with { Z = 0 }, snap: false);
    }

    /// <summary>Places the marker again at the current position of its target.</summary>
    public void RefreshCurrentUI() => shown = null;

    /// <summary>
    /// Updates the marker after the size of the window has changed. The content takes some frames to move to its new
    /// place.
    /// </summary>
    public void OnScreenChanged()
    {
        API.NextFrame.Add(2, _ => Goto());
        API.NextFrame.Add(4, _ => RefreshCurrentUI());
    }
}
