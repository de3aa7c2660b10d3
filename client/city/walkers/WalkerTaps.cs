namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The handlers for clicks on a person in the city, or on the sign above them. They open the right window.
/// </summary>
static class WalkerTaps
{
    // The numbers of the pages with which the activity window can open.
    const int BattleArena = 19;
    const int RuinsBattle = 17;

    /// <summary>The trainer's job, by which his conversation is found in the table.</summary>
    const int Trainer = 8;

    public static void Open(PathingObject tapped)
    {
        switch (tapped)
        {
            case TaskObject { HaskTask: true } npc:
                API.UIService.Open<DailyTaskPanelService>(
                    new DailyTaskPanelService.Arguments(npc.TaskID, npc.Row, npc.npcInfo)
                );
                break;
            case UnLockObject guard when API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_AREA_UNLOCK):
                OpenIfThere(nameof(UnLockRegionPanel), VarStores.Of(guard.mRegionAreaID));
                break;
            case FormationObject army:
                API.UIService.Open<FormationService>(new ArmyToEdit(BuildingWindows.CityUID, army.ArmyUID));
                break;
            case ChallengeObject { DisableChallenge: false } challenge:
                OpenChallenge(challenge);
                break;
            case BattleArenaObject:
                API.UIService.Open<OperationActivityService>(VarStores.Of(BattleArena));
                break;
            case RuinsBattleObject:
                API.UIService.Open<OperationActivityService>(VarStores.Of(RuinsBattle));
                break;
            case TrainGeneralObject:
                ChooseTraining();
                break;
        }
    }

    static void OpenIfThere(string window, VarStore arguments)
    {
        if (BuildingWindows.Exists(window))
            API.UIService.Open(window, arguments);
    }

    static void OpenChallenge(ChallengeObject challenge) =>
        API.DataService.Running<ChallengeDataService>()?.TryOpenChallenge(challenge.Row);

    static void ChooseTraining()
    {
        if (Tables.Get<DCDialogInnerNPCKVSer>()?.GetByInnerNPCType(Trainer) is { } talk)
        {
            API.UIService.Open<CDialogPanelService>(
                VarStores.Of(new CDialogDataFromOuter(talk.ID, talk.Title, null, null))
            );
            return;
        }
        API.CommonUI.ShowSelUI(
            API.Text.GetUIString("UI_TrainGeneral_01"),
            () =>
            {
                if (TrainGeneralPanelService.IsOpen)
                    API.UIService.Open<TrainGeneralPanelService>();
                else
                    TrainGeneralPanelService.ShowRequirement();
            },
            API.Role.HeroLvTrainCount < HeroTraining.FreePerDay && TrainGeneralPanelService.IsOpen,
            API.Text.GetUIString("UI_STrainGeneral_01"),
            () => API.UIService.Open(nameof(STrainGeneralPanel)),
            bRedPoint2: false
        );
    }
}
