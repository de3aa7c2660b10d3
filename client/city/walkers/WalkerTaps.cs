/*
 * Picks a reaction by the runtime type of the tapped person and hands the window what it needs
 * from that person, such as the affair, region or army. Challenges and training take a further
 * step in a helper, because they depend on a running service or on the table. The class keeps no
 * state, so each tap is judged by the person's data at that moment. A type without a case, such as
 * CommonObject or BuildObject, gets no reaction.
 */
namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The handlers for clicks on a person in the city, or on the sign above them. They open the right window.
/// </summary>
static class WalkerTaps
{
    /// <summary>The trainer's job, by which his conversation is found in the table.</summary>
    const int TrainerJob = 8;

    public static void Open(PathingObject person)
    {
        switch (person)
        {
            // The pattern also tests for null: a person whose Affair is null matches no case, and
            // the tap does nothing.
            case TaskObject { Affair: var (affair, row) } npc:
                API.UIService.Open<DailyTaskPanelService>(
                    new DailyTaskPanelService.Arguments(affair, row, npc.npcInfo)
                );
                break;
            // While this function is switched off, the guard falls through all cases and no window
            // opens.
            case UnLockObject guard when API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_AREA_UNLOCK):
                API.UIService.Open<UnLockRegionPanelService>(
                    new UnLockRegionPanelService.Arguments(guard.mRegionAreaID)
                );
                break;
            case FormationObject army:
                API.UIService.Open<FormationService>(new ArmyToEdit(BuildingWindows.CityUID, army.ArmyUID));
                break;
            // DisableChallenge stays false until Read receives an OfferedChallenge, so this case
            // can also match while Row is still null.
            case ChallengeObject { DisableChallenge: false } challenge:
                OpenChallenge(challenge);
                break;
            case BattleArenaObject:
                API.UIService.Open<OperationActivityService>(
                    new OperationActivityService.Arguments(ActivityKind.Arena)
                );
                break;
            case RuinsBattleObject:
                API.UIService.Open<OperationActivityService>(
                    new OperationActivityService.Arguments(ActivityKind.Ruins)
                );
                break;
            case TrainGeneralObject:
                ChooseTraining();
                break;
        }
    }

    /// <summary>
    /// Does nothing if the challenge service isn't running.
    /// </summary>
    static void OpenChallenge(ChallengeObject challenge) =>
        API.DataService.Running<ChallengeDataService>()?.TryOpenChallenge(challenge.Row);

    static void ChooseTraining()
    {
        if (Tables.Get<DCDialogInnerNPCKVSer>()?.GetByInnerNPCType(TrainerJob) is { } conversation)
        {
            API.UIService.Open<CDialogPanelService>(new CDialogDataFromOuter(conversation.ID, conversation.Title));
            return;
        }
        // Show this menu only if the table has no conversation for the trainer.
        API.CommonUI.ShowSelUI(
            API.Text.GetUIString("UI_TrainGeneral_01"), // "Training"
            () =>
            {
                // Checked when the player picks the entry, whereas the condition passed after this
                // callback is evaluated once, as the menu is shown.
                if (TrainGeneralPanelService.IsOpen)
                    API.UIService.Open<TrainGeneralPanelService>();
                else
                    TrainGeneralPanelService.ShowRequirement();
            },
            API.Role.HeroLvTrainCount < HeroTraining.FreePerDay && TrainGeneralPanelService.IsOpen,
            API.Text.GetUIString("UI_STrainGeneral_01"), // "Master training"
            () => API.UIService.Open<STrainGeneralPanelService>(),
            bRedPoint2: false
        );
    }
}
