using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The ship that carries a march over water. Its picture lies in an object that the owner moves and shows.</summary>
public sealed class BoatController : DirectedController
{
    const string ARMY_RUN = "Run";
    const int Order = 80;
    const float Size = 300;

    readonly PrefabPools? mPrefabPool;
    readonly MultidireData? multidireData;
    readonly SceneObject? picture;

    public BoatController(SceneObject? parent, Vector3 position, int marchKind, int level, string sortingLayer) : base(null)
    {
        mPrefabPool = API.GlobalPool.PopPool(API.GlobalPool.GetBoatName(marchKind, level));
        picture = mPrefabPool?.PopItem();
        if (picture is null || parent is null) return;
        gameObject = new("Boat", parent.Transform);
        gameObject.Transform.LocalPosition = position;
        picture.Transform.SetParent(gameObject.Transform, false);
        (picture.Transform.LocalPosition, picture.Transform.LocalRotation, picture.Transform.LocalScale) = (default, Quaternion.Identity, new(Size));
        picture.SetActive(true);
        multidireData = picture.Get<MultidireData>();
        SetData(multidireData);
        if (picture.Get<SpriteRenderer>() is { } renderer) (renderer.SortingLayer, renderer.SortingOrder) = (sortingLayer, Order);
    }

    /// <summary>Null when its pictures are missing.</summary>
    public SceneObject? gameObject { get; }

    protected override int Directions => 8;

    public void SetActive(bool on) => gameObject?.SetActive(on);

    public bool Play(string animationName, Direction dire)
    {
        (AnimationName, direction) = (animationName, dire);
        return Show(restart: true);
    }

    public override void AutoPlay() => Play(ARMY_RUN);

    public override void Destroy()
    {
        base.Destroy();
        if (picture is { Alive: true }) mPrefabPool?.PushItem(picture);
        EngineObject.Destroy(gameObject);
    }

    protected override bool Show(bool restart) => gameObject is not null && Apply(multidireData, multidireData?.GetSound(ARMY_RUN), FromTheRight(direction), restart);
}
