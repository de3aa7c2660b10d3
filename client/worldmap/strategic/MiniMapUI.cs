namespace Ordovan.GameLogic.UI;

/// <summary>
/// The small map on the main screen, with one unit per tile. The map slides below the marker, turned like the large
/// one, until it reaches the world's edge. From there on the marker moves instead.
/// </summary>
[Layout("MainPanel", "RightTopPart/worldnode/MinMap/Map")]
public sealed partial class MiniMapUI(SceneObject go) : ISubUI(go)
{
    [Child("View/Rect")]
    CanvasRect mMainRect = null!;

    [Child("View/Rect/AreaFragments")]
    Transform mAreaFragmentsParent = null!;

    [Child("View/Rect/Point")]
    CanvasRect mPointRect = null!;

    readonly Dictionary<int, List<CRawImage>> mFragmentsDic = [];

    /// <summary>The tile around which the pieces of the map are laid out.</summary>
    IntVector2 mOriginCenter;

    IntVector2 mPreviousPos;

    public override void OnStart()
    {
        base.OnStart();
        // Turn the marker back, so that it stands upright on the turned map.
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.PI / 4);
        mMainRect.LocalRotation = rotation;
        mPointRect.LocalRotation = Quaternion.Inverse(rotation);
    }

    /// <summary>Shows the map around a tile.</summary>
    /// <param name="middle">The tile in the middle. If it is (0, 0), the map shows the last place again, or at
    /// first the player's main city.</param>
    public void Show(IntVector2 middle)
    {
        Open(null);
        mOriginCenter = middle;
        var lastPosition = mPreviousPos is { x: 0, y: 0 } ? API.Role.MainCityPos : mPreviousPos;
        var center = mOriginCenter is { x: not 0, y: not 0 } ? mOriginCenter : lastPosition;
        UpdatePosition(center.x, center.y);
    }

    public void UpdatePosition(int dataX, int dataY)
    {
        mPreviousPos = new(dataX, dataY);
        var map = API.MapTools;
        var offset = new Vector2(mOriginCenter.x - dataX, dataY - mOriginCenter.y);
        map.LimitSmallMapOffset(
            ref offset,
            out var rotatedOffset,
            map.SmallMapWindow,
            mOriginCenter,
            scale: 1,
            drag: null
        );
        mPointRect.AnchoredPosition = -offset;
        mMainRect.AnchoredPosition = rotatedOffset;

        var visibleFragments = map.GetSmallMapPieces(mPreviousPos);
        foreach (var number in MapTools.OnlyInFirst([.. mFragmentsDic.Keys], visibleFragments))
            RemoveFragment(number);
        foreach (var number in visibleFragments)
            if (!mFragmentsDic.ContainsKey(number))
                mFragmentsDic[number] = map.CreateSmallMapPiece(mOriginCenter, number, mAreaFragmentsParent);
    }

    public void ForcedUpdateMiniMap() => ForcedUpdateMiniMap(mPreviousPos.x, mPreviousPos.y);

    public void ForcedUpdateMiniMap(int dataX, int dataY)
    {
        RemoveFragments();
        UpdatePosition(dataX, dataY);
    }

    public override void OnDestroy()
    {
        RemoveFragments();
        base.OnDestroy();
    }

    void RemoveFragments()
    {
        foreach (var number in mFragmentsDic.Keys.ToArray())
            RemoveFragment(number);
    }

    void RemoveFragment(int number)
    {
        mFragmentsDic.Remove(number, out var images);
        foreach (var image in images ?? [])
            if (image.Alive)
                EngineObject.Destroy(image.Owner);
    }
}
