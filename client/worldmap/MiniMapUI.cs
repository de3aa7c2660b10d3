using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The small map on the main screen. The painted world slides below the marker, turned like the large map, until it reaches its
/// edge; from there on the marker moves.
/// </summary>
[Layout("MainPanel", "RightTopPart/worldnode/MinMap/Map")]
public sealed class MiniMapUI(SceneObject go) : ISubUI(go)
{
    [Child("View/Rect")] CanvasRect mMainRect = null!;
    [Child("View/Rect/World")] CanvasRect mWorld = null!;
    [Child("Point")] CanvasRect mPointRect = null!;

    IntVector2 mPreviousPos;

    public override void OnStart()
    {
        Layouts.Bind(this, gameObject!);
        base.OnStart();
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        var middle = store is null ? default : new IntVector2(store.GetInt(0), store.GetInt(1));
        if (middle.x == 0 || middle.y == 0) middle = API.Role.MainCityPos;
        UpdatePosition(middle.x, middle.y);
    }

    public void UpdatePosition(int dataX, int dataY)
    {
        mPreviousPos = new(dataX, dataY);
        var side = mWorld.Size.X;
        // From the middle of the picture, whose rows begin at the top.
        var place = new Vector2((float)dataX / AreaGrid.MapSize - 0.5f, 0.5f - (float)dataY / AreaGrid.MapSize) * side;
        mWorld.AnchoredPosition = -place;
        mPointRect.AnchoredPosition = Vector2.Zero;
    }

    public void ForcedUpdateMiniMap() => UpdatePosition(mPreviousPos.x, mPreviousPos.y);
    public void ForcedUpdateMiniMap(int dataX, int dataY) => UpdatePosition(dataX, dataY);
    public void OnRegionStateChange(RegionState? region) { }
    public void OnRegionStatesChange() { }
    public void OnHide() { }
}
