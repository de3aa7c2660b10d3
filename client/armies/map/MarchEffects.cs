namespace Ordovan.GameLogic.Scene.World;

/// <summary>Reusable copies of the effect over a tile where armies fight.</summary>
public sealed class ArmyFightPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.EffectsUIPath + "Effect_Army_Attack");
}

/// <summary>Reusable copies of the sign over a tile where a fight ended in a draw.</summary>
public sealed class ArmyFightDrawWaittingPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.EffectsUIPath + "Ani_Battle_DrawWaitting");
}

/// <summary>Reusable copies of the effect for a won fight.</summary>
public sealed class ArmyFightWinPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.BattleFlagEffectsPath + "Ani_Battle_Win");
}

/// <summary>Reusable copies of the effect for a lost fight.</summary>
public sealed class ArmyFightLosePool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.BattleFlagEffectsPath + "Ani_Battle_Lose");
}

/// <summary>Reusable copies of the effect for a fight that has just ended in a draw.</summary>
public sealed class ArmyFightDrawPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.BattleFlagEffectsPath + "Ani_Battle_draw");
}

/// <summary>Reusable copies of the flag on the target of the player's own marches.</summary>
public sealed class MyMarchFlagPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.FlagModel + "marchFlag_Self");
}

/// <summary>Reusable copies of the flag on the target of marches by the player's alliance.</summary>
public sealed class AllianceMarchFlagPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.FlagModel + "marchFlag_Blue");
}

/// <summary>Reusable copies of the flag on the target of all other marches.</summary>
public sealed class EnemyMarchFlagPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.FlagModel + "marchFlag_Red");
}

/// <summary>Dust and blades over a tile where armies fight.</summary>
public sealed class ArmyFightEffect(string id)
    : PooledEffect(id, Endless, Helper.Pool.Create<ArmyFightPool>(nameof(ArmyFightPool)), Vector3.One);

/// <summary>The sign over a tile where a fight ended in a draw. It stays until the next fight.</summary>
public sealed class ArmyFightDrawWaittingEffect(string id)
    : PooledEffect(
        id,
        Endless,
        Helper.Pool.Create<ArmyFightDrawWaittingPool>(nameof(ArmyFightDrawWaittingPool)),
        Vector3.One
    );

/// <summary>The result of a fight, shown over the tile for a few seconds.</summary>
public sealed class ArmyFightResultEffect(string id, FightResultType result)
    : PooledEffect(id, Seconds, GetPools(result), Vector3.One)
{
    const float Seconds = 3;

    static AutoPrefabPools? GetPools(FightResultType result) =>
        result switch
        {
            FightResultType.Failure => Helper.Pool.Create<ArmyFightLosePool>(nameof(ArmyFightLosePool)),
            FightResultType.Draw => Helper.Pool.Create<ArmyFightDrawPool>(nameof(ArmyFightDrawPool)),
            _ => Helper.Pool.Create<ArmyFightWinPool>(nameof(ArmyFightWinPool)),
        };
}

/// <summary>A flag on the target tile of a march.</summary>
public sealed class MarchFlagEffect : PooledEffect
{
    /// <summary>The relation between the owner of the march and the player, which decides how the flag looks.</summary>
    public enum Side
    {
        /// <summary>Not in use: the march belongs to nobody.</summary>
        NULL = 0,

        /// <summary>The march is the player's own.</summary>
        Mine = 1,

        /// <summary>The march belongs to another member of the player's alliance.</summary>
        Alliance = 2,

        /// <summary>The march belongs to anybody outside of the player's alliance.</summary>
        Enemy = 3,
    }

    /// <summary>The size of the flag in units of the map's plane.</summary>
    const float Unit = 75;

    /// <summary>How far the staff reaches below the centre of the picture.</summary>
    const float StaffHeight = 0.45f;

    NoDirController? mFlagController;

    public MarchFlagEffect(string id, Side side)
        : base(id, Endless, GetPools(side), Vector3.One) => TileMap.SetUpright(gameObject.Transform, Unit);

    static AutoPrefabPools? GetPools(Side side) =>
        side switch
        {
            Side.Mine => Helper.Pool.Create<MyMarchFlagPool>(nameof(MyMarchFlagPool)),
            Side.Alliance => Helper.Pool.Create<AllianceMarchFlagPool>(nameof(AllianceMarchFlagPool)),
            _ => Helper.Pool.Create<EnemyMarchFlagPool>(nameof(EnemyMarchFlagPool)),
        };

    public override void Actived()
    {
        base.Actived();
        if (mFlagController is not null || gameObject.GetBelow<NonoDirData>() is not { } flag)
            return;
        flag.Transform.LocalPosition = new(0, StaffHeight, 0);
        API.Tools.SetLayer(gameObject, "UI");
        mFlagController = new(flag);
        mFlagController.Init();
        mFlagController.SetSortingLayerName("High");
        mFlagController.Play(NoDirController.CHARACTER_IDLE);
    }

    public override void Disabled()
    {
        mFlagController?.Destroy();
        mFlagController = null;
        base.Disabled();
    }
}
