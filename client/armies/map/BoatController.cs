/*
 * Draws a ship as a pooled picture inside a wrapper object of its own. The wrapper carries the map
 * position and visibility, while the picture carries the scale and the tilt, so turning never
 * moves the ship. Both Play methods lead to Show, which applies the frames for the current
 * direction. Destroy ends the figure's use and gives the picture back.
 */
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The figure of an army's ship.</summary>
public sealed class BoatController : DirectedController
{
    const string ARMY_RUN = "Run";
    const int DefaultSortingOrder = 80;
    const float Size = 300;
    const float MaxTilt = 22.5f;

    readonly PrefabPools? mPrefabPool;
    readonly MultidireData? multidireData;
    readonly SceneObject? picture;

    public BoatController(SceneObject? parent, Vector3 position, int marchKind, int level, string sortingLayer)
        : base(null)
    {
        mPrefabPool = API.GlobalPool.PopPool(API.GlobalPool.GetBoatName(marchKind, level));
        picture = mPrefabPool?.PopItem();
        // Without a parent the wrapper stays null and Show returns false, but Destroy still
        // returns the picture that was taken from the pool.
        if (picture is null || parent is null)
            return;
        gameObject = new("Boat", parent.Transform);
        gameObject.Transform.LocalPosition = position;
        picture.Transform.SetParent(gameObject.Transform, keepWorld: false);
        picture.Transform.LocalPosition = default;
        picture.Transform.LocalRotation = Quaternion.Identity;
        picture.Transform.LocalScale = new(Size);
        picture.SetActive(true);
        multidireData = picture.Get<MultidireData>();
        SetData(multidireData);
        if (picture.Get<SpriteRenderer>() is not { } renderer)
            return;
        var style = Tables.Get<StyleConfSerializer>()?.GetDataByID(marchKind, STYLE_TYPE.STYLE_TYPE_SHIPFLAG);
        renderer.SortingLayer = sortingLayer;
        // A missing style, or an order of 0 or less, gives 80.
        renderer.SortingOrder = style is { OrderInLayer: > 0 } ? style.OrderInLayer : DefaultSortingOrder;
    }

    /// <summary>The object that contains the ship's picture; null when the picture or the parent is missing.</summary>
    public SceneObject? gameObject { get; }

    protected override int Directions => 8;

    public void SetActive(bool isActive) => gameObject?.SetActive(isActive);

    /// <summary>
    /// Turns the ship to its course. There are pictures for eight directions only, so the nearest one is also tilted.
    /// </summary>
    public override bool Play(Vector3 cPos, Vector3 tPos)
    {
        // Equal points have no course, so the last direction and tilt stay.
        if (cPos == tPos)
            return false;
        // The tilt is measured from direction, so the base class has to choose that first. A
        // course of 60° drawn as Up_Right (45°) is tilted by 15°.
        var hasTurned = base.Play(cPos, tPos);
        if (picture is { Alive: true })
            picture.Transform.LocalRotation = Space.FromAngles(
                new(0, 0, GetTilt(MathTools.GetAngle(cPos, tPos) - MapShots.GetAngle(direction)))
            );
        return hasTurned;
    }

    /// <summary>Returns the tilt in degrees. It is at most half the angle between two neighbouring pictures.</summary>
    static float GetTilt(float degrees) => Math.Clamp(MathF.IEEERemainder(degrees, 360), -MaxTilt, MaxTilt);

    protected override void OnAnimationKeyHandler(BubbleEventBase e)
    {
        base.OnAnimationKeyHandler(e);
        // Fire multiplies the shots' offsets by the shooter's scale; passing the wrapper keeps the
        // picture's 300 out of that.
        MapShots.Fire(mAnimation?.keyValue, gameObject, direction);
    }

    public bool Play(string animationName, Direction dire)
    {
        AnimationName = animationName;
        direction = dire;
        return Show(restart: true);
    }

    public override void AutoPlay() => Play(ARMY_RUN);

    public override void Destroy()
    {
        base.Destroy();
        // The picture is a child of the wrapper and would be destroyed with it, so it leaves
        // first.
        if (picture is { Alive: true })
            mPrefabPool?.PushItem(picture);
        EngineObject.Destroy(gameObject);
    }

    protected override bool Show(bool restart) =>
        gameObject is not null
        && Apply(multidireData, multidireData?.GetSound(ARMY_RUN), GetDrawnDirection(direction), restart);
}
