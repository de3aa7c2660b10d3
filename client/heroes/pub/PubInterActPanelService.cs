using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// A conversation with a guest of the tavern. The argument is the guest's <see cref="CardRecruitInfo"/>.
/// </summary>
public sealed class PubInterActPanelService : WindowService<PubInterActPanel>
{
    /// <summary>Something that the player can say or give.</summary>
    /// <param name="game">The game, if this is a stake in one.</param>
    /// <param name="favor">The name of what the choice increases, such as friendship or trust.</param>
    /// <param name="prize">Text for what the guest gives once they are won.</param>
    /// <param name="won">Whether the guest stays with the player, so that there is no farewell.</param>
    public sealed record InteractiveTypeInfoAdv(
        InteractiveTypeInfo? mInfo,
        bool bInPack,
        bool bEnoughMoney,
        InteractiveTypeInfo? game = null,
        string strMissContent = "",
        string favor = "",
        string prize = "",
        bool won = false
    )
    {
        /// <summary>Whether the guest is leaving, and the player can only say farewell.</summary>
        public bool bMiss => mInfo is null;
    }

    readonly PubRecuitRecord guests = new();

    protected override void OnStart(VarStore? varStore)
    {
        // An empty list doesn't mean that the guest has left: during a reconnect there are no guests for a moment.
        Keep(guests, () =>
        {
            if (guests.Data.Count > 0)
                Shown?.CheckGuest();
        });
        // The list of heroes can change, for example when one leaves to teach another.
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.ShowLeaders());
    }

    protected override void OnPanel(PubInterActPanel panel)
    {
        panel.On<HeroInfo>(PubInterActPanel.ON_CLICK_CHECK, guest =>
        {
            if (guest.ItemType != 0)
                API.UIService.Open<HeroSoldierInfoPanelService>(VarStores.Of(guest.SoldierLvType));
            else
                API.UIService.Open<NewHeroCardInfoPanelSvr>(
                    VarStores.Of(
                        new General(guest, bHandBook: true, nLevel: 1, soldierLvType: 0),
                        NewHeroCardInfoPanelSvr.OfTheBook
                    )
                );
        });
        panel.On<InteractiveTypeInfoAdv>(PubInterActPanel.ON_CLICK_INTERACT, choice => Answer(panel, choice));
        panel.On(PubInterActPanel.ON_ANSWER, answer =>
        {
            const int yes = (int)INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT;
            const int no = (int)INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE;
            if (panel.Guest is { } guest)
                Spending.Send(
                    panel.Talk,
                    () => panel.Conversation,
                    () =>
                        Helper.Net.Send(
                            PubOrders.C2S_SUB_MSG_HANDLE_TASK,
                            guest.nIndex,
                            answer.GetInt(0),
                            answer.GetBool(1) ? yes : no
                        )
                );
        });
    }

    static void Answer(PubInterActPanel panel, InteractiveTypeInfoAdv choice)
    {
        if (choice.mInfo is not { } topic || panel.Guest is not { } guest)
            return;
        void SendChoice() =>
            Spending.Send(
                panel.Actions,
                () => panel.ShownConversation,
                () =>
                {
                    if (choice.game is { } game)
                        Helper.Net.Send(
                            PubOrders.C2S_SUB_MSG_HANDLE_RANDOM,
                            guest.nIndex,
                            game.InteractiveType,
                            topic.InteractiveType
                        );
                    else
                        Helper.Net.Send(PubOrders.C2S_SUB_MSG_INTERACT, guest.nIndex, topic.InteractiveType);
                }
            );
        if (panel.ShouldWarn(topic, choice.game))
            Spending.Ask(API.Text.GetUIString("UI_RareHeroTip"), () => panel.Conversation, SendChoice);
        else
            SendChoice();
    }

    /// <summary>Shows the guest's answer.</summary>
    public void UpdateChat(PubRecuitCard guest, int favor, CARD_MISS_TYPE outcome)
    {
        if (Shown is { Guest: { } shown } panel && shown.nIndex == guest.nIndex)
            panel.UpdateChat(guest, favor, outcome);
    }
}
