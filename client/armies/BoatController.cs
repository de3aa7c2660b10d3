using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The ship that carries a march over water. The owner moves, shows and hides it through <see cref="gameObject"/>.
/// </summary>
public sealed class BoatController : DirectedController
{
    const string ARMY_RUN = "Run";
    const int Order = 80;
    const float Size = 300;
    const float MostLean = 22.5f;

    readonly PrefabPools? mPrefabPool;
    readonly MultidireData? multidireData;
    readonly SceneObject? picture;

    public BoatController(SceneObject? parent, Vector3 position, int marchKind, int level, string sortingLayer)
        : base(null)
    {
        mPrefabPool = API.GlobalPool.PopPool(API.GlobalPool.GetBoatName(marchKind, level));
        picture = mPrefabPool?.PopItem();
        if (picture is null || parent is null)
            return;
        gameObject = new("Boat", parent.Transform);
        gameObject.Transform.LocalPosition = position;
        picture.Transform.SetParent(gameObject.Transform, keepWorld: false);
        (picture.Transform.LocalPosition, picture.Transform.LocalRotation, picture.Transform.LocalScale) = (
            default,
            Quaternion.Identity,
            new(Size)
        );
        picture.SetActive(true);
        multidireData = picture.Get<MultidireData>();
        SetData(multidireData);
        if (picture.Get<SpriteRenderer>() is { } renderer)
            (renderer.SortingLayer, renderer.SortingOrder) = (
                sortingLayer,
                Tables.Get<StyleConfSerializer>()?.GetDataByID(marchKind, STYLE_TYPE.STYLE_TYPE_SHIPFLAG)
                    is { OrderInLayer: > 0 and var own }
                    ? own
                    : Order
            );
    }

    /// <summary>The object that contains the ship's picture; null when the picture is missing.</summary>
    public SceneObject? gameObject { get; }

    protected override int Directions => 8;

    public void SetActive(bool on) => gameObject?.SetActive(on);

    /// <summary>
    /// Turns the ship to its course. There are pictures for eight directions only, so the nearest one is also tilted.
    /// </summary>
    public override bool Play(Vector3 cPos, Vector3 tPos)
    {
        if (cPos == tPos)
            return false;
        var turned = base.Play(cPos, tPos);
        if (picture is { Alive: true })
            picture.Transform.LocalRotation = Space.FromAngles(
                new(0, 0, LeanOf(MathTools.GetAngle(cPos, tPos) - MapShots.AngleOf(direction)))
            );
        return turned;
    }

    /// <summary>Returns the tilt in degrees. It is at most half the angle between two neighbouring pictures.</summary>
    static float LeanOf(float degrees) => Math.Clamp(MathF.IEEERemainder(degrees, 360), -MostLean, MostLean);

    protected override void OnAnimationKeyHandler(BubbleEventBase e)
    {
        base.OnAnimationKeyHandler(e);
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
        if (picture is { Alive: true })
            mPrefabPool?.PushItem(picture);
        EngineObject.Destroy(gameObject);
    }

    protected override bool Show(bool restart) =>
        gameObject is not null
        && Apply(multidireData, multidireData?.GetSound(ARMY_RUN), GetDrawnDirection(direction), restart);
}
