namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The figure of a soldier on the map, or that of a march style. The object comes from a pool and returns there.
/// </summary>
public sealed class MapArmyController : DirectedController
{
    // The names of the soldiers' animations.
    public const string ARMY_RUN = "Run";
    public const string ARMY_ATTACK = "Attack";
    public const string ARMY_STAND = "Stand";
    public const string ARMY_WORK = "Work";
    public const string ARMY_DRILL = "Cheer";
    public const string ARMY_SEARCH = "Search";

    const float DefaultScale = 0.5f;

    readonly PrefabPools? prefabPool;
    readonly MultidireData? multidireCharacter;

    public MapArmyController(bool self, GameDefine.SoldierType type, bool euroStyle, Transform parent, float scale)
        : this(API.GlobalPool.PopSoldierPool(self, type, euroStyle), parent, "MapArmy_" + type)
    {
        gameObject?.Transform.LocalScale = new(scale * ConfiguredScale);
        IsRemote = type == GameDefine.SoldierType.SOLDIER_TYPE_ARCHER;
    }

    /// <summary>Creates the figure of a march style.</summary>
    public MapArmyController(
        bool self,
        int marchKind,
        int level,
        Transform? parent,
        string sortingLayer,
        int sortingOrder
    )
        : this(API.GlobalPool.PopSoldierPool(self, marchKind, level), parent, $"MarchStyle_{marchKind}_{level}")
    {
        if (gameObject?.Get<SpriteRenderer>() is not { } renderer)
            return;
        renderer.SortingLayer = sortingLayer;
        renderer.SortingOrder = sortingOrder;
    }

    MapArmyController(PrefabPools? pool, Transform? parent, string name)
        : base(null)
    {
        prefabPool = pool;
        gameObject = pool?.PopItem();
        if (gameObject is null)
            return;
        gameObject.Name = name;
        gameObject.Transform.SetParent(parent, keepWorld: false);
        gameObject.Transform.LocalPosition = default;
        gameObject.Transform.LocalRotation = Quaternion.Identity;
        gameObject.SetActive(true);
        multidireCharacter = gameObject.Get<MultidireData>();
        SetData(multidireCharacter);
    }

    /// <summary>The scale of figures on the map, from the game's settings.</summary>
    public static float ConfiguredScale => API.Text.GetGameConfigFloat("OuterCitySoldierScale", DefaultScale);

    /// <summary>The figure's object; null when its pictures are missing.</summary>
    public SceneObject? gameObject { get; }

    /// <summary>The figure's place in the formation while the army marches to the right.</summary>
    public Vector3 formationPos { get; set; }

    /// <summary>The figure's place in the formation after the last turn of the march.</summary>
    public Vector3 FormationPlace { get; set; }

    /// <summary>Whether the soldier fights from a distance.</summary>
    public bool IsRemote { get; }

    protected override int Directions => 8;

    /// <summary>Fires the shots that are defined for the key frame, if there are any.</summary>
    protected override void OnAnimationKeyHandler(BubbleEventBase e)
    {
        base.OnAnimationKeyHandler(e);
        MapShots.Fire(mAnimation?.keyValue, gameObject, direction);
    }

    public void SetActive(bool isActive) => gameObject?.SetActive(isActive);

    public override void AutoPlay()
    {
        if (multidireCharacter is { autoPlay: true })
            Play(ARMY_RUN);
    }

    public override void Destroy()
    {
        base.Destroy();
        if (gameObject is { Alive: true })
            prefabPool?.PushItem(gameObject);
    }

    protected override bool Show(bool restart) =>
        gameObject is not null
        && Apply(
            multidireCharacter,
            multidireCharacter?.GetSound(AnimationName),
            GetDrawnDirection(direction),
            restart
        );
}
