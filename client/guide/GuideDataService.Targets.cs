namespace Ordovan.GameLogic.Service;

// The search for the target of a step, if the player can reach it.
public sealed partial class GuideDataService
{
    const string PanelNamespace = "Ordovan.GameLogic.UI.";

    /// <summary>How far a target can move or grow until its marker moves, too, in units of the canvas.</summary>
    const float MarkerTolerance = 2;

    /// <summary>The target of a step, while the player can see and use it.</summary>
    /// <param name="Panel">The window that contains the target, or whose canvas covers it.</param>
    readonly record struct StepTarget(IPanel Panel, CanvasArea Area)
    {
        /// <summary>The button that the player must click or drag, or null if the target isn't in a window.</summary>
        public Button? Button { get; init; }

        /// <summary>The place where the player must drop something, or null.</summary>
        public DragBaseLogic? DropPlace { get; init; }

        /// <summary>The area from which the player must drag something, or null.</summary>
        public CanvasArea? DragStart { get; init; }

        /// <summary>Returns whether another target is so close that the marker doesn't have to move.</summary>
        public bool IsNear(StepTarget other) =>
            ReferenceEquals(Panel, other.Panel)
            && Vector2.Distance(Area.Middle, other.Area.Middle) < MarkerTolerance
            && Vector2.Distance(Area.Size, other.Area.Size) < MarkerTolerance;
    }

    /// <summary>Returns the target of a step, or null while the player can't reach it.</summary>
    static StepTarget? FindTarget(TargetStep step) =>
        step switch
        {
            ClickStep click => FindButton(click),
            DragStep drag => FindDragTarget(drag),
            PlotStep plotStep => GetPlot(plotStep) is { } plot
                ? FindInCity(plotStep, plot.ModelPosition, new(plot.Width, plot.Height))
                : null,
            CityPersonStep person => GetPosition(person) is { } position
                ? FindInCity(person, position, ownSize: default)
                : null,
            MapStep map => FindOnMap(map),
            _ => null,
        };

    // ---------- targets in windows

    static IPanel? GetPanel(WindowStep step) => Helper.GUI.GetPanel(PanelNamespace + step.PanelName);

    static StepTarget? FindButton(ClickStep step)
    {
        if (GetPanel(step) is not { Canvas: { } canvas } panel || !panel.IsShow())
            return null;
        if (GetButtonByStepInfoBtnPath(panel, step) is not { Interactable: true, IsBusy: false } button)
            return null;
        var buttonArea = CanvasArea.Of(CalculateRelativeRect(canvas.Box, button.Transform));
        if (buttonArea.Size.X <= 0 || buttonArea.Size.Y <= 0 || !CanClick(canvas, buttonArea.Middle, button.Owner))
            return null;
        var frame = new CanvasArea(step.FrameMiddle ?? buttonArea.Middle, step.FrameSize ?? buttonArea.Size);
        return new(panel, frame) { Button = button };
    }

    static StepTarget? FindDragTarget(DragStep step)
    {
        if (GetPanel(step) is not { Canvas: { } canvas } panel || !panel.IsShow())
            return null;
        if (
            panel.GetChild<DragHandler>(step.DropPath) is not { Logic: { } dropLogic } dropPlace
            || GetButtonByStepInfoBtnPath(panel, step) is not { } button
        )
            return null;
        var dropArea = CanvasArea.Of(CalculateRelativeRect(canvas.Box, dropPlace.Transform));
        var dragStart = CanvasArea.Of(CalculateRelativeRect(canvas.Box, button.Transform));
        // Wait if the row of heroes is still moving into the screen.
        if (MathF.Abs(dragStart.Middle.Y) > canvas.Box.Size.Y / 2)
            return null;
        return new(panel, dropArea)
        {
            Button = button,
            DropPlace = dropLogic,
            DragStart = dragStart,
        };
    }

    /// <summary>
    /// Returns the button that a step asks the player to click or drag, or null if it isn't there. In a list of heroes,
    /// it is the button of a hero who isn't in any army, preferably one who leads archers.
    /// </summary>
    static Button? GetButtonByStepInfoBtnPath(IPanel panel, WindowStep step)
    {
        if (panel.GetChild(step.ButtonPath) is not { Active: true } node)
            return null;
        return step.IsInHeroList ? GetFreeHeroButton(node) : GetFirstButton(node);
    }

    static Button? GetFirstButton(SceneObject node) =>
        node.Get<Button>() ?? ListVisibleBelow<Button>(node).FirstOrDefault();

    static Button? GetFreeHeroButton(SceneObject heroList)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } heroes)
            return null;
        Button? freeHeroButton = null;
        foreach (var card in ListVisibleBelow<HeroItem>(heroList))
        {
            if (heroes.GetGeneralByUID(card.mGeneral?.strUID) is not { strArmyID.Length: 0 } hero)
                continue;
            freeHeroButton = GetFirstButton(card.Owner);
            if (hero.nSoldier == (int)GameDefine.SoldierType.SOLDIER_TYPE_ARCHER)
                break;
        }
        return freeHeroButton;
    }

    static List<T> ListVisibleBelow<T>(SceneObject parent)
        where T : Component
    {
        var components = new List<T>();
        parent.ListBelow(components, inactiveToo: false);
        return components;
    }

    /// <summary>
    /// Returns whether a click at this point would reach the object, ignoring the overlay of the tutorial itself. If
    /// the object is null, the click must reach the scene.
    /// </summary>
    static bool CanClick(Canvas canvas, Vector2 point, SceneObject? target)
    {
        var clicked = Pointers.At(
            CanvasRect.ToScreen(canvas.Box.PointToWorld(new(point, 0)), canvas.Camera),
            Helper.GUI.GetPanel<GuidePanel>()?.Canvas
        );
        if (clicked is null)
            return target is null;
        // The signs above the city's buildings are in a panel of their own, and count as part of the scene.
        target ??= Helper.GUI.GetPanel<HeadInfoPanel>()?.UIPrefab;
        for (var node = clicked.Transform; node is not null; node = node.Parent)
            if (ReferenceEquals(node.Owner, target))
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

    static InnerCityChunkInfo? GetPlot(PlotStep step) =>
        API.DataService.Running<MainCityDataService>()?.GetInnerCityChunkInfo(step.PlotID);

    /// <summary>Returns the current position of a person in the city, or null if it isn't known.</summary>
    static Vector3? GetPosition(CityPersonStep step)
    {
        if (step.NpcID <= 0 || MainCitySceneService.Shown is not { } city)
            return null;
        var walker = city.SceneHelper.Walkers.FirstOrDefault(walker => walker.GetNpcID() == step.NpcID);
        return walker?.Transform.Position ?? city.SceneHelper.GetNpcBronPosition(step.NpcID);
    }

    static StepTarget? FindInCity(CityStep step, Vector3 scenePosition, Vector2 ownSize)
    {
        if (API.Scene.CurSceneType != SceneType.MainCityScene || API.Camera.MainCityCamera is not { } camera)
            return null;
        if (Helper.GUI.GetPanel<HeadInfoPanel>() is not { Canvas: { } canvas } panel || !panel.IsShow())
            return null;
        var onScreen = camera.ToScreen(scenePosition);
        var middle = CoordinateHelp.ScreenPointToLocalPointInRectangle(canvas.Box, canvas, new(onScreen.X, onScreen.Y));
        if (!CanClick(canvas, middle, target: null))
            return null;
        return new(panel, new(middle + step.FrameOffset, step.FrameSize ?? ownSize));
    }

    static StepTarget? FindOnMap(MapStep step)
    {
        if (API.Scene.CurSceneType != SceneType.MainScene)
            return null;
        if (Helper.GUI.GetPanel<MainPanel>() is not { Canvas: { } canvas } panel || !panel.IsShow())
            return null;
        return CanClick(canvas, step.FrameMiddle, target: null)
            ? new(panel, new(step.FrameMiddle, step.FrameSize))
            : null;
    }

    /// <summary>Moves the camera to the target of the step in the city.</summary>
    public void Goto()
    {
        if (API.Scene.CurSceneType != SceneType.MainCityScene)
            return;
        var position = currentStep switch
        {
            PlotStep step => GetPlot(step)?.ModelPosition,
            CityPersonStep step => GetPosition(step),
            _ => null,
        };
        if (position is { } target)
            MainCitySceneService.Control?.JumpTo(target with { Z = 0 }, snap: false);
    }

    /// <summary>Places the marker again at the current position of its target.</summary>
    public void RefreshCurrentUI() => markedTarget = null;

    /// <summary>
    /// Updates the marker after the size of the window has changed. The content takes some frames to move to its new
    /// place.
    /// </summary>
    public void OnScreenChanged()
    {
        API.NextFrame.Add(nextFrame: 2, _ => Goto());
        API.NextFrame.Add(nextFrame: 4, _ => RefreshCurrentUI());
    }
}
