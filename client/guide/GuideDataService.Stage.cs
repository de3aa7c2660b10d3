namespace Ordovan.GameLogic.Service;

// The painted landscape that covers the map around the player's city during the opening scene. It looks the same for
// everybody, nothing else moves on it, and the player can't click the map by mistake.
public sealed partial class GuideDataService
{
    const string StagePath = "Prefabs/Battle/Background/GuideBattle";
    const string East = "2";
    const int StageDepth = 50;
    const int StageOrder = 10000;

    /// <summary>How much larger than the screen the picture is.</summary>
    const float Margin = 1.1f;

    SceneObject? mCustomMapSpriteObj;

    void SetStage(bool on)
    {
        if (API.Scene.CurSceneType != SceneType.MainScene || WorldMapManager.Instance.TileMap is not { } map)
            return;
        if (on)
            EnterDramaMap(map);
        else if (mCustomMapSpriteObj is { Alive: true, Active: true })
            LeaveDramaMap(map);
    }

    void EnterDramaMap(TileMap map)
    {
        if (mCustomMapSpriteObj is not { Alive: true })
            mCustomMapSpriteObj = Paint(map);
        mCustomMapSpriteObj?.SetActive(true);
        map.GetCustomLayer("DynamicEffects", 0).SetActive(false);
        map.AcceptsTouches = false;
        SetCaneraAllow(false);
    }

    void LeaveDramaMap(TileMap map)
    {
        mCustomMapSpriteObj?.SetActive(false);
        map.GetCustomLayer("DynamicEffects", 0).SetActive(true);
        map.ForceUpdate();
        map.AcceptsTouches = true;
        SetCaneraAllow(true);
    }

    static SceneObject? Paint(TileMap map)
    {
        var land = StagePath + (Role.InnerCityStyle == 0 ? "Euro" : "Asia");
        if (
            Helper.Asset.LoadAsset<Sprite>(land) is not { } picture
            || Helper.Asset.LoadAsset<Sprite>(land + East) is not { } east
        )
            return null;
        var stage = TileMap.AddUpright("GuideBattle", map.GetCustomLayer("GuideMapLayer", StageDepth).Transform);
        var shown = stage.Add<SpriteRenderer>();
        shown.Sprite = picture;
        shown.SortingLayer = "Default";
        shown.SortingOrder = StageOrder;
        var home = Role.MainCityPos;
        var eye = map.GetCamera();
        stage.Transform.Position = map.GetWorldPosByData(home.x, home.y);
        var half = shown.Bounds.Half;
        TileMap.SetUpright(stage.Transform, Margin * Math.Max(eye.Size * eye.Aspect / half.X, eye.Size / half.Y));
        Surround(shown, picture, east);
        return stage;
    }

    /// <summary>
    /// Puts more pictures around the middle one, because the camera follows the army eastwards beyond its edge. They
    /// are mirrored, so that no seam is visible.
    /// </summary>
    static void Surround(SpriteRenderer middle, Sprite picture, Sprite east)
    {
        var size = new Vector2(picture.Area.Width, picture.Area.Height) / picture.PixelsPerUnit;
        for (var x = -1; x <= 1; x++)
        for (var y = -1; y <= 1; y++)
        {
            if (x == 0 && y == 0)
                continue;
            var beside = new SceneObject("Beside", middle.Owner.Transform) { Layer = middle.Owner.Layer };
            var shown = beside.Add<SpriteRenderer>();
            shown.Sprite = x > 0 ? east : picture;
            shown.SortingLayer = middle.SortingLayer;
            shown.SortingOrder = middle.SortingOrder;
            beside.Transform.LocalPosition = new(x * size.X, y * size.Y, 0);
            beside.Transform.LocalScale = new(x < 0 ? -1 : 1, y == 0 ? 1 : -1, 1);
        }
    }
}
