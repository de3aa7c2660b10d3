using Phase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;

namespace Ordovan.GameLogic.Service;

/// <summary>The phases of the battle on the island, and the player's decisions to join and to leave it.</summary>
public sealed class IslandService : BaseService
{
    /// <summary>The server's last answer, which it sends again at the beginning of each phase.</summary>
    public IslandStatus? Battle { get; set; }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<IslandStatus>(IslandAnswers.SC_IS_SUB_MSG_QUERY, battle => Battle = battle);
        Helper.Net.Send(IslandOrders.CS_IS_SUB_MSG_QUERY);
    }

    /// <summary>Returns the phase of the battle for the player, or <c>None</c> if no battle is announced.</summary>
    public SpecialEvent GetEvent(out long secondsLeft)
    {
        if (Island.HasLeft)
        {
            secondsLeft = API.Role.IslandSurviveGiveUpTime - GameTime.GetServerTimestamp;
            return SpecialEvent.IslandLeft;
        }
        secondsLeft = (Battle?.PhaseEnd ?? 0) - GameTime.GetServerTimestamp;
        return Battle?.Phase switch
        {
            Phase.IS_PREPARE => SpecialEvent.IslandAnnounced,
            Phase.IS_ENTER => Island.IsInside ? SpecialEvent.IslandEntered : SpecialEvent.IslandOpen,
            Phase.IS_BEGIN => Island.IsInside ? SpecialEvent.IslandBattle : SpecialEvent.IslandMissed,
            Phase.IS_END => SpecialEvent.IslandOver,
            _ => SpecialEvent.None,
        };
    }

    /// <summary>Offers what the player can do in the present phase, or explains the battle.</summary>
    public static void ShowOptions()
    {
        if (SpecialEvents.Current == SpecialEvent.IslandOpen)
        {
            AskToSail();
            return;
        }
        API.UIService.Open<AllianceActivityPanelService>();
        // The window that was just opened only lists the other contests, so explain the one on the island separately.
        if (Island.IsInside)
            AskToLeave();
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString("Island_How"));
    }

    static void AskToSail()
    {
        var reward = Wording.Labelled(
            API.Text.GetUIString("UIChallenge_StageReward"),
            Wording.Reward(API.Text.GetGameConfigString(IslandHours.RewardSetting))
        );
        API.CommonUI.ShowMsgBox(
            $"{API.Text.GetUIString("UI_IslandEnterSure")}\n{reward}",
            MessageBoxType.OK_CANCEL,
            static _ => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE),
            titleContent: "UI_IslandBattle",
            isValid: static () => SpecialEvents.Current == SpecialEvent.IslandOpen
        );
    }

    static void AskToLeave() =>
        API.CommonUI.ShowMsgBox(
            $"{API.Text.GetUIString("Island_How")}\n\n{API.Text.GetUIString("Island_LeaveSure")}",
            MessageBoxType.OK_CANCEL,
            static _ => Helper.Net.Send(IslandOrders.CS_IS_SUB_MSG_GIVE_UP),
            confrContent: "UI_Hall_Go",
            cancelContent: "UI_Hall_Stay",
            titleContent: "UI_IslandBattle",
            isValid: static () => Island.IsInside
        );
}
