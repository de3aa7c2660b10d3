using Ordovan.GameLogic.Scene.Fight;
using Ordovan.GameLogic.Scene.Fight.Server;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that computes battles again for the server, which compares the results with its own. It pauses while the
/// player watches a battle.
/// </summary>
public sealed class BattleComputerService : BaseService
{
    const int ResultReady = 1;

    bool isIdle;

    protected override void OnCreate() => NativeToolsEx.LoadBattleData();

    protected override void OnStart(VarStore? varStore)
    {
        Receive(SC_BATTLE.SC_BATTLE_COMPUTE_REQUEST, args =>
            OnReciveComputerTask(args.GetUniqueID(), args.Read<BattleToCompute>())
        );
        Listen(EventDefine.Scene_Switch, OnSwitchScene);
        SendServerFree();
    }

    /// <summary>
    /// Stops computing battles for the server while the player watches one, and offers it again afterwards.
    /// </summary>
    void OnSwitchScene(ObjectEvent e)
    {
        if (e.data is not { } scenes)
            return;
        if (scenes.Get<SceneType>() == SceneType.FightScene)
        {
            API.ThreadPools.Stop<Computer>();
            SendServerBusy();
        }
        else if (API.Scene.PrevSceneType == SceneType.FightScene)
            SendServerFree();
    }

    /// <summary>Tells the server that this client can compute battles for it.</summary>
    void SendServerFree()
    {
        isIdle = true;
        Helper.Net.Send(CS_BATTLE.CS_BATTLE_FREE, NativeToolsEx.Version);
    }

    void SendServerBusy()
    {
        isIdle = false;
        Helper.Net.Send(CS_BATTLE.CS_BATTLE_BUSY);
    }

    /// <summary>Computes a battle for the server, unless the player is watching one.</summary>
    void OnReciveComputerTask(UniqueID request, BattleToCompute battle)
    {
        if (isIdle)
            CreateComputer(request, battle);
    }

    /// <summary>Computes a battle in the background, or tells the server that its armies can't be loaded.</summary>
    static void CreateComputer(UniqueID request, BattleToCompute battle)
    {
        var computer = new Computer((uint)battle.Terrain, (uint)battle.Seed, battle.StepTime, request);
        if (computer.Load(battle.Attacker, battle.Defender))
        {
            computer.AddEventListener(DispatchEventDefine.THREAD_JOB_COMPLETE, OnComputerComplete);
            API.ThreadPools.Push(computer);
            return;
        }
        computer.Destroy();
        Helper.Net.Send(CS_BATTLE.CS_BATTLE_RESET);
    }

    /// <summary>Sends the result of a computed battle to the server, unless the computation was stopped.</summary>
    static void OnComputerComplete(BubbleEventBase e)
    {
        if ((e as ThreadJobEvent)?.threadJob is not Computer computer)
            return;
        if (!computer.Stopped)
        {
            Helper.Net.Send(
                CS_BATTLE.CS_BATTLE_COMPUTE_RESULT,
                ResultReady,
                computer.battleManagerId,
                computer.resultJson
            );
            if (computer.resultJson.Length == 0)
                LogHelper.LogError("BattleComputerService::OnComputerComplete no result after steps = ", computer.step);
        }
        LogHelper.Log(
            "BattleComputerService::OnComputerComplete battleManagerId = ",
            computer.battleManagerId,
            " step = ",
            computer.step,
            " time = ",
            computer.executeTime
        );
        computer.Destroy();
    }
}
