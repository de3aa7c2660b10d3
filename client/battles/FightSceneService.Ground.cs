using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.Service;

// The painted ground of the battlefield, with plants in the foreground.
public sealed partial class FightSceneService
{
    /// <summary>The value in the table for terrains with a picture in the foreground.</summary>
    const int HasForeground = 1;

    const string BackgroundLayer = "Lowest";
    const string ForegroundLayer = "Higher";

    static readonly Color foregroundColor = new(0.66f, 0.7f, 0.64f);

    /// <summary>The pictures that have been loaded so far, by their path.</summary>
    readonly Dictionary<string, SceneObject> bgObjDic = [];
    string mBackgroundPath = "";
    string mUpgroundPath = "";

    bool isMirrored;

    /// <summary>Chooses the pictures for a battle.</summary>
    void ChooseGround(BattleReportUnit report)
    {
        var terrain = Tables.Get<DBattleTerrainTypeSer>()?.FieldOf(report.mShowSceneType);
        BattleUtils.FromAbove = API.Setting.BattleOverview45 && terrain?.Background45 is { Length: > 0 };
        mBackgroundPath =
            ResourceDefine.FightBackgroundPath + (BattleUtils.FromAbove ? terrain?.Background45 : terrain?.Background);
        mUpgroundPath =
            terrain is { ShowType: HasForeground }
            && (BattleUtils.FromAbove ? terrain.Upground45 : terrain.Upground) is { Length: > 0 } foreground
                ? ResourceDefine.FightBackgroundPath + foreground
                : "";
    }

    void ShowGround()
    {
        AddGround(mBackgroundPath, BackgroundLayer);
        if (mUpgroundPath.Length > 0)
            AddGround(mUpgroundPath, ForegroundLayer);
        foreach (var (path, ground) in bgObjDic)
            ground.SetActive(path == mBackgroundPath || path == mUpgroundPath);
        // The painted walls are on the right, behind the defender. The player's army is always on the left, so mirror
        // the picture if it defends.
        isMirrored = !BattleUtils.FromAbove && playback.Report.mBrrColSubType == ShowAttack.Defend;
    }

    void AddGround(string path, string layer)
    {
        if (bgObjDic.ContainsKey(path) || Helper.Asset.LoadAsset<Sprite>(path) is not { } picture)
            return;
        var ground = new SceneObject("Background") { Layer = Layers.Of(FightScene.Layer) };
        var renderer = ground.Add<SpriteRenderer>();
        renderer.Sprite = picture;
        renderer.SortingLayer = layer;
        if (layer == ForegroundLayer)
            renderer.Color = foregroundColor;
        bgObjDic.Add(path, ground);
    }

    /// <summary>
    /// Scales the background to cover a screen of any shape, with the horizon at the same height. Plants in the
    /// foreground stand on the lower edge.
    /// </summary>
    void CameraAdaptation()
    {
        const float horizon = 0.27f;
        const float beyondEdge = 1.06f;
        const float roomToShake = 0.14f;
        if (API.Camera.FightCamera is not { } camera)
            return;
        var halfHeight = BattleCamera.MaxSize(camera);
        mBattle?.FitToScreen();
        foreach (var ground in bgObjDic.Values)
        {
            var picture = ground.Get<SpriteRenderer>()!;
            var size = picture.Bounds.Half * 2 / ground.Transform.LocalScale.Y;
            if (picture.SortingLayer == ForegroundLayer)
            {
                var foregroundScale = 2 * halfHeight * camera.Aspect / size.X * beyondEdge;
                ground.Transform.LocalScale = new(foregroundScale);
                ground.Transform.Position = new(0, size.Y * foregroundScale / 2 - halfHeight - roomToShake, 0);
                continue;
            }
            var scale = Math.Max(2 * halfHeight / size.Y, 2 * halfHeight * camera.Aspect / size.X) * beyondEdge;
            var hiddenHeight = size.Y * scale / 2 - halfHeight;
            ground.Transform.LocalScale = new(isMirrored ? -scale : scale, scale, scale);
            ground.Transform.Position = new(0, 0, 1);
            if (!BattleUtils.FromAbove)
            {
                var height = 2 * FightScene.Half.Y * horizon - size.Y * scale * horizon;
                ground.Transform.Position = new(0, Math.Clamp(height, -hiddenHeight, hiddenHeight), 1);
            }
        }
    }

    void DestroyGround()
    {
        foreach (var ground in bgObjDic.Values)
            EngineObject.Destroy(ground);
        bgObjDic.Clear();
    }
}
