using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>
/// The controller of soldiers who stand and march in the city. Their objects come from a pool and return to it.
/// </summary>
public sealed class InnerCityArmyController : DirectedController
{
    public const string CHARACTER_RUN = "Run";

    const float DefaultScale = 0.5f;

    readonly PrefabPools? prefabPools;
    readonly MultidireData? multidireCharacter;

    public InnerCityArmyController(CharacterData? data, PrefabPools? pools)
        : base(data)
    {
        prefabPools = pools;
        multidireCharacter = data as MultidireData;
        gameObject = data?.Owner;
    }

    /// <param name="self">Whether the soldier belongs to the player.</param>
    public InnerCityArmyController(bool self, GameDefine.SoldierType type)
        : base(null)
    {
        prefabPools = API.GlobalPool.PopSoldierPool(self, type, API.Role.HasEuropeanCity);
        gameObject = prefabPools?.PopItem();
        gameObject?.SetActive(true);
        multidireCharacter = gameObject?.Get<MultidireData>();
        SetData(multidireCharacter);
    }

    public SceneObject? gameObject { get; }

    /// <summary>The soldier's position in the formation.</summary>
    public Vector3 formationPos { get; set; }

    protected override int Directions => 8;

    public override void Init()
    {
        base.Init();
        if (gameObject is null)
            return;
        var scale = API.Text.GetGameConfigString("InnerCitySoldierScale");
        gameObject.Transform.LocalScale = Vector3.One * Tolerant.Float(scale, DefaultScale);
    }

    public override void Destroy()
    {
        if (gameObject is not null)
            prefabPools?.PushItem(gameObject);
        base.Destroy();
    }

    public override void AutoPlay()
    {
        if (multidireCharacter is { autoPlay: true })
            Play(CHARACTER_RUN);
    }

    /// <summary>
    /// Returns the direction whose images are shown. If the figure is only drawn for the right side, it is mirrored for
    /// the left.
    /// </summary>
    public Direction JudgeAniDir(Direction dir) => GetDrawnDirection(dir);

    protected override bool Show(bool restart) =>
        Apply(multidireCharacter, multidireCharacter?.GetSound(AnimationName), JudgeAniDir(direction), restart);
}
