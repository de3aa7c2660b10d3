namespace Ordovan.GameLogic.Service;

// The opening scene: the first steps of the first tutorial, up to its battle.
public sealed partial class GuideDataService
{
    /// <summary>How many steps the opening scene has. The last of them is its battle.</summary>
    int openingSteps;

    bool IsInOpening => mGuideID == Tutorials.Opening && mGuideStep <= openingSteps;

    /// <summary>
    /// Whether the opening scene is playing and its battle hasn't begun. Until then the player can skip it.
    /// </summary>
    public bool IsBeforeOpeningBattle => IsInOpening && mGuideStep < openingSteps;

    /// <summary>The step with which the tutorial continues if the player skips the opening scene.</summary>
    int StepAfterSkippedOpening => openingSteps + 2;

    void SkipOpening()
    {
        EndStep();
        hasSkippedOpening = true;
        JumpToStep(StepAfterSkippedOpening);
    }

    // ---------- the painted landscape, which covers the map around the player's city
    // It hides everything that moves on the real map. Meanwhile the player can't click the map by mistake.

    const string StagePath = "Prefabs/Battle/Background/GuideBattle";

    /// <summary>The end of the name of the picture that continues the landscape in the east.</summary>
    const string EastSuffix = "2";
    const int StageDepth = 50;
    const int StageOrder = 10000;

    /// <summary>How much larger than the screen the picture is.</summary>
    const float SizeFactor = 1.1f;

    SceneObject? mCustomMapSpriteObj;

    void SetStage(bool isVisible)
    {
        if (API.Scene.CurSceneType != SceneType.MainScene || WorldMapManager.Instance.TileMap is not { } map)
            return;
        if (isVisible)
            EnterDramaMap(map);
        else if (mCustomMapSpriteObj is { Alive: true, Active: true })
            LeaveDramaMap(map);
    }

    /// <summary>Shows the stage of a story scene instead of the world map, and blocks the map.</summary>
    void EnterDramaMap(TileMap map)
    {
        var wasHidden = mCustomMapSpriteObj is not { Alive: true, Active: true };
        if (mCustomMapSpriteObj is not { Alive: true })
            mCustomMapSpriteObj = CreateStage(map);
        mCustomMapSpriteObj?.SetActive(true);
        if (wasHidden)
            LookAtCity(map, GetOffsetToArmies(map.GetCamera()));
        map.GetCustomLayer("DynamicEffects", 0).SetActive(false);
        map.AcceptsTouches = false;
        AllowCamera(false);
    }

    /// <summary>Shows the world map again after a story scene, and lets the player use it.</summary>
    void LeaveDramaMap(TileMap map)
    {
        mCustomMapSpriteObj?.SetActive(false);
        map.GetCustomLayer("DynamicEffects", 0).SetActive(true);
        LookAtCity(map);
        map.ForceUpdate();
        map.AcceptsTouches = true;
        AllowCamera(true);
    }

    /// <summary>
    /// Returns how far east of the city the camera must look to show the armies beside the person who speaks.
    /// </summary>
    static float GetOffsetToArmies(Camera camera)
    {
        const float usualAspect = 16 / 9f;
        const float rightToLeftOffset = 2;
        // The armies stand east of the city. In narrow windows, they would be outside of the picture.
        var offset = Math.Max(0, usualAspect - camera.Aspect);
        // In right-to-left windows, the person stands on the right and would cover the armies, so show them on the left.
        if (Language.IsRightToLeft)
            offset = rightToLeftOffset - offset;
        return offset * camera.Size;
    }

    /// <summary>Moves the camera to the player's city, or east of it by an offset in units of the world.</summary>
    static void LookAtCity(TileMap map, float offset = 0)
    {
        map.GetTileCoordByData(Role.MainCityPos.x, Role.MainCityPos.y, out var x, out var y);
        map.MoveAndLookAtTile(x, y, offset);
    }

    static SceneObject? CreateStage(TileMap map)
    {
        var path = StagePath + (Role.HasEuropeanCity ? "Euro" : "Asia");
        if (
            Helper.Asset.LoadAsset<Sprite>(path) is not { } picture
            || Helper.Asset.LoadAsset<Sprite>(path + EastSuffix) is not { } eastPicture
        )
            return null;
        var stage = TileMap.AddUpright("GuideBattle", map.GetCustomLayer("GuideMapLayer", StageDepth).Transform);
        var renderer = stage.Add<SpriteRenderer>();
        renderer.Sprite = picture;
        renderer.SortingLayer = "Default";
        renderer.SortingOrder = StageOrder;
        var city = Role.MainCityPos;
        stage.Transform.Position = map.GetWorldPosByData(city.x, city.y);
        var camera = map.GetCamera();
        var halfSize = renderer.Bounds.Half;
        var scaleToFill = Math.Max(camera.Size * camera.Aspect / halfSize.X, camera.Size / halfSize.Y);
        TileMap.SetUpright(stage.Transform, SizeFactor * scaleToFill);
        AddNeighbours(renderer, picture, eastPicture);
        return stage;
    }

    /// <summary>
    /// Puts more pictures around the middle one, because the camera follows the army eastwards beyond its edge.
    /// Pictures that repeat are mirrored, so that no seam is visible.
    /// </summary>
    static void AddNeighbours(SpriteRenderer middle, Sprite picture, Sprite eastPicture)
    {
        var size = new Vector2(picture.Area.Width, picture.Area.Height) / picture.PixelsPerUnit;
        for (var column = -1; column <= 1; column++)
        for (var row = -1; row <= 1; row++)
        {
            if (column == 0 && row == 0)
                continue;
            var neighbour = new SceneObject("Beside", middle.Owner.Transform) { Layer = middle.Owner.Layer };
            var renderer = neighbour.Add<SpriteRenderer>();
            renderer.Sprite = column > 0 ? eastPicture : picture;
            renderer.SortingLayer = middle.SortingLayer;
            renderer.SortingOrder = middle.SortingOrder;
            neighbour.Transform.LocalPosition = new(column * size.X, row * size.Y, 0);
            neighbour.Transform.LocalScale = new(column < 0 ? -1 : 1, row == 0 ? 1 : -1, 1);
        }
    }
}
