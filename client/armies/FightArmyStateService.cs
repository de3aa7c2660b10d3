namespace Ordovan.GameLogic.Service;

/// <summary>The result of an army's fight on the map.</summary>
public sealed class WorldFightState
{
    public FightResultType fightResult { get; init; }
    public int x { get; init; }
    public int y { get; init; }

    // ---------- not in use

    /// <summary>The effects that show how a fight ended.</summary>
    public enum ShowEffectType
    {
        /// <summary>The fight has no result that the map can show.</summary>
        None = 0,
        Draw = 1,

        /// <summary>The army no longer waits on the tile for another fight.</summary>
        EndDraw = 2,

        /// <summary>The player's army has won.</summary>
        Win = 3,

        /// <summary>The player's army has lost.</summary>
        Failure = 4,
    }

    public string armyId { get; init; } = "";

    public ShowEffectType effectType =>
        fightResult switch
        {
            FightResultType.Win => ShowEffectType.Win,
            FightResultType.Failure => ShowEffectType.Failure,
            FightResultType.Draw => ShowEffectType.Draw,
            _ => ShowEffectType.None,
        };
}

/// <summary>The service that makes the map show the result of a fight when the player receives its report.</summary>
public sealed class FightArmyStateService : BaseService
{
    protected override void OnStart(VarStore? varStore) =>
        Listen<BattleReportUnit>(EventDefine.Fight_Result, OnMarchFightResultHandler);

    /// <summary>Reports to the map how a march's fight has ended, so that the result appears over the tile.</summary>
    static void OnMarchFightResultHandler(BattleReportUnit report)
    {
        if (report.mBrrColResult is not (FightResultType.Win or FightResultType.Failure or FightResultType.Draw))
            return;
        var state = new WorldFightState
        {
            armyId = report.ArmyID,
            fightResult = report.mBrrColResult,
            x = report.mBrrColPosX,
            y = report.mBrrColPosY,
        };
        API.Event.Send(EventDefine.Fight_Result_Show_Effect, VarStores.Of(state));
    }
}
