using Ordovan.GameLogic.Scene.Fight;
using Ordovan.GameLogic.Scene.Fight.Server;
using Ordovan.GameLogic.Tools;

namespace Ordovan.GameLogic.Service;

/// <summary>The service that computes battles for the server while the player isn't watching one.</summary>
public sealed class BattleComputerService : BaseService
{
    const int Command = 2;
    const int Task = 3;
    const int Done = 1;

    bool free;

    public override bool Create()
    {
        if (!base.Create())
            return false;
        NativeToolsEx.LoadBattleData();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CLIENTFIGHT, OnReciveComputerTask);
        Listen(EventDefine.Scene_Switch, OnSwitchScene);
        SendServerFree();
        return true;
    }

    void OnSwitchScene(ObjectEvent e)
    {
        if (e.data is not { } scenes)
            return;
        if ((SceneType)scenes.GetInt(0) == SceneType.FightScene)
        {
            API.ThreadPools.Stop<Computer>();
            SendServerBusy();
        }
        else if (API.Scene.PrevSceneType == SceneType.FightScene)
            SendServerFree();
    }

    void SendServerFree()
    {
        free = true;
        Helper.Net.Send(CS_BATTLE.CS_BATTLE_FREE, NativeToolsEx.Version);
    }

    void SendServerBusy()
    {
        free = false;
        Helper.Net.Send(CS_BATTLE.CS_BATTLE_BUSY);
    }

    void OnReciveComputerTask(VarStore args)
    {
        if (free && (SC_BATTLE)args.GetInt(Command) == SC_BATTLE.SC_BATTLE_COMPUTE_REQUEST)
            CreateComputer(args, Task);
    }

    static void CreateComputer(VarStore args, int at)
    {
        var computer = new Computer(
            (uint)args.GetInt(at + 3),
            (uint)args.GetInt(at + 4),
            args.GetInt(at + 5),
            args.GetUniqueID(at)
        );
        if (computer.Load(args.GetString(at + 1), args.GetString(at + 2)))
        {
            computer.AddEventListener(DispatchEventDefine.THREAD_JOB_COMPLETE, OnComputerComplete);
            API.ThreadPools.Push(computer);
            return;
        }
        computer.Destroy();
        Helper.Net.Send(CS_BATTLE.CS_BATTLE_RESET);
    }

    static void OnComputerComplete(BubbleEventBase e)
    {
        if ((e as ThreadJobEvent)?.threadJob is not Computer computer)
            return;
        if (!computer.Stopped)
        {
            Helper.Net.Send(CS_BATTLE.CS_BATTLE_COMPUTE_RESULT, Done, computer.battleManagerId, computer.resultJson);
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
