namespace Ordovan.GameLogic.Scene.Fight.Server;

/// <summary>
/// The job that computes a battle for the server. It is created and destroyed on the main thread, and runs on another.
/// </summary>
public sealed class Computer(uint terrain, uint seed, int deltaTime, UniqueID battleManagerId) : ThreadJob
{
    const int Max_Step = 1000;
    const string NavMeshName = "all_tiles_navmesh";
    const string NoReportId = "0";

    long m_pBattle;
    volatile bool isBreak;

    public UniqueID battleManagerId { get; } = battleManagerId;

    /// <summary>The result as JSON, or empty when the battle did not end.</summary>
    public string resultJson { get; private set; } = "";

    /// <summary>The number of steps that have been computed so far.</summary>
    public int step { get; private set; }

    /// <summary>How long the computation took, in milliseconds.</summary>
    public double executeTime { get; private set; }

    public bool Stopped => isBreak;

    /// <summary>Loads both armies. Returns false when no battle can be created from them.</summary>
    public bool Load(string attacker, string defender)
    {
        if (attacker.Length == 0 || defender.Length == 0)
            return false;
        if (Helper.Asset.LoadAsset<TextAsset>(ResourceDefine.FightNavMesh + NavMeshName) is not { } ground)
        {
            LogHelper.LogError("Computer::Create NavMesh load failed !");
            return false;
        }
        m_pBattle = NativeToolsEx.CreateBattleBackgroundWar(ground.Bytes, seed, terrain, NoReportId);
        if (m_pBattle == 0)
            LogHelper.LogError("Computer::Create Crate Battle failed !");
        else if (!NativeToolsEx.BattleWarInit(m_pBattle, attacker, defender))
            LogHelper.LogError("Computer::Create Init ArmyData failed !");
        else
        {
            NativeToolsEx.BattlePassiveSkillStage(m_pBattle);
            NativeToolsEx.BattleCommandSkillStage(m_pBattle);
            return true;
        }
        return false;
    }

    public override void Execute()
    {
        var start = System.Diagnostics.Stopwatch.GetTimestamp();
        for (; !isBreak && !NativeToolsEx.IsBattleEnd(m_pBattle) && step <= Max_Step; step++)
            NativeToolsEx.Update(m_pBattle, deltaTime);
        if (!isBreak && NativeToolsEx.IsBattleEnd(m_pBattle))
            resultJson = NativeToolsEx.GetBattleResult(m_pBattle);
        executeTime = System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public override void Stop() => isBreak = true;

    public override void Destroy()
    {
        if (m_pBattle != 0)
            NativeToolsEx.BattleDestroy(m_pBattle);
        m_pBattle = 0;
        base.Destroy();
    }
}
