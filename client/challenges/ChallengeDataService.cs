namespace Ordovan.GameLogic.Service;

/// <summary>
/// Fights in the city: the player watches them as soon as they are over. Armies that come to challenge him are still to be made; what
/// asks for them is answered empty.
/// </summary>
public sealed class ChallengeDataService : BaseService
{
    const int S2C_DELAY_BATTLE_PULL_FIGHT_INFO = 1;
    /// <summary>So long nothing else celebrates the end of a fight that the player has yet to see.</summary>
    const float PatientSeconds = 3;

    /// <summary>Kinds of challenges.</summary>
    public const int CHALLENGE_FORMATION_NEW = 4;

    string awaited = "";
    float asked;

    /// <summary>The formation challenge of the day, and the armies that defend it.</summary>
    public NewFormationChallengeRecord newFormationChallengeRecord { get; } = new();
    public NewFormationChallengeGuardRecord newFormationChallengeGuardRecord { get; } = new();

    public NewFormationChallengeData? GetNewFormationChallengeData(int ChallengeType) => newFormationChallengeRecord.GetNewFormationChallengeData(ChallengeType);

    /// <summary>The player is about to watch a fight.</summary>
    public bool FightComes => awaited.Length > 0 && Time.RealNow - asked < PatientSeconds;

    /// <summary>Asks the server how far the player is.</summary>
    public void QueryChallenge() { }
    /// <summary>Whether somebody can be challenged now, as the server says.</summary>
    public bool HasChallengeFlag(int ChallengeType) => (API.Role.ChallengeFlag >> (ChallengeType & 31) & 1) != 0;
    public bool HasChallenge(int ChallengeType) => newFormationChallengeRecord.HasChallenge(ChallengeType);
    /// <summary>Asks for the fight with an army of the city that the player looks at, or else of its own.</summary>
    public void TryChallenge(string armyUID, int ChallengeType, int sub, string cityUID)
    {
        if (cityUID.Length == 0) cityUID = MainCitySceneService.Shown?.CityUID ?? API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(armyUID)?.strCityUID ?? "";
        if (cityUID.Length == 0) LogHelper.LogError("Get City UID is Null");
        else Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_CHALLENGE, VarStores.Of(sub, ChallengeType, armyUID, cityUID));
    }
    public void OpenChallenge(int ChallengeType)
    {
        if (ChallengeType == CHALLENGE_FORMATION_NEW && HasChallenge(ChallengeType)) API.UIService.Open<NewFormationChallengePanelService>(VarStores.Of(ChallengeType));
        else Shell.Note(nameof(ChallengeDataService));
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        awaited = "";
        Keep(newFormationChallengeRecord);
        Keep(newFormationChallengeGuardRecord);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_INNER_FIGHT, OnInnerCityFightHanlder);
        Listen(EventDefine.ReportDetail_Received, OnBattleDetailChange);
        return true;
    }

    void OnInnerCityFightHanlder(VarStore args)
    {
        if (args.GetInt(2) != S2C_DELAY_BATTLE_PULL_FIGHT_INFO || args.GetInt(4) != (int)BattleType.BT_UNLOCK || API.Scene.CurSceneType != SceneType.MainCityScene) return;
        (awaited, asked) = (args.GetString(3), Time.RealNow);
        API.DataService.Running<BattleReportDataService>()?.SendRequstReportDetail(awaited);
    }

    /// <summary>Whoever reads reports has asked for another reason.</summary>
    void OnBattleDetailChange(ObjectEvent e)
    {
        if (e.data?.GetObject(0) is not BattleReportDetail { BattleUnitdata: { } report } detail || detail.mstrBrrColUid != awaited) return;
        awaited = "";
        if (API.Scene.CurSceneType != SceneType.MainCityScene || API.UIService.StateRunning<BattleOverViewPanelService>() || API.UIService.StateRunning<BattleReportPanelService>()) return;
        var camera = API.Camera.MainCityCamera?.Owner.Get<RtsCamera>()?.LookAt ?? default;
        API.CommonUI.GotoBattleScene(FightSceneService.Request(
            detail, report, FightTurnSceneData.ReportFrom.GeneralChallenge, MainCitySceneService.Shown?.CityUID ?? "", camera));
    }
}
