using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>A talk with a guest of the tavern. Started with his <see cref="CardRecruitInfo"/>.</summary>
public sealed class PubInterActPanelService : WindowService<PubInterActPanel>
{
    /// <summary>What the player can say or give.</summary>
    /// <param name="game">It is a stake for this one.</param>
    /// <param name="favor">What the guest calls that of which it brings some.</param>
    /// <param name="prize">What he gives once he is won.</param>
    /// <param name="won">The guest stays: nobody says farewell.</param>
    public sealed record InteractiveTypeInfoAdv(InteractiveTypeInfo? mInfo, bool bInPack, bool bEnoughMoney,
        InteractiveTypeInfo? game = null, string strMissContent = "", string favor = "", string prize = "",
        bool won = false)
    {
        /// <summary>The guest is gone: all that is left is to say farewell.</summary>
        public bool bMiss => mInfo is null;
    }

    readonly PubRecuitRecord guests = new();

    protected override void OnStart(VarStore? varStore)
    {
        // No guests at all: they come again with the connection.
        Keep(guests, () =>
        {
            if (guests.Data.Count > 0) Shown?.SeeWhetherHeStays();
        });
        // A hero may leave to teach another.
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.ShowLeaders());
    }

    protected override void OnPanel(PubInterActPanel panel)
    {
        panel.On<HeroInfo>(PubInterActPanel.ON_CLICK_CHECK, guest =>
        {
            if (guest.ItemType != 0) API.UIService.Open<HeroSoldierInfoPanelService>(VarStores.Of(guest.SoldierLvType));
            else
                API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(new General(guest, bHandBook: true, nLevel: 1, soldierLvType: 0),
                    NewHeroCardInfoPanelSvr.OfTheBook));
        });
        panel.On<InteractiveTypeInfoAdv>(PubInterActPanel.ON_CLICK_INTERACT, choice => Answer(panel, choice));
        panel.On(PubInterActPanel.ON_ANSWER, answer =>
        {
            const int yes = (int)PubDialogue.INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT, no = (int)PubDialogue.INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE;
            if (panel.Guest is { } guest) Spending.Send(panel.Talk, () => panel.Said, () =>
                Helper.Net.Send(PubOrders.C2S_SUB_MSG_HANDLE_TASK, guest.nIndex, answer.GetInt(0), answer.GetBool(1) ? yes : no));
        });
    }

    static void Answer(PubInterActPanel panel, InteractiveTypeInfoAdv choice)
    {
        if (choice.mInfo is not { } topic || panel.Guest is not { } guest) return;
        void Say() => Spending.Send(panel.Actions, () => panel.Heard, () =>
        {
            if (choice.game is { } game) Helper.Net.Send(PubOrders.C2S_SUB_MSG_HANDLE_RANDOM, guest.nIndex, game.InteractiveType,
                topic.InteractiveType);
            else Helper.Net.Send(PubOrders.C2S_SUB_MSG_INTERACT, guest.nIndex, topic.InteractiveType);
        });
        if (panel.WarnsOf(topic, choice.game)) Spending.Ask(API.Text.GetUIString("UI_RareHeroTip"), () => panel.Said, Say);
        else Say();
    }

    /// <summary>The guest has answered.</summary>
    public void UpdateChat(PubRecuitCard guest, int favor, CARD_MISS_TYPE outcome)
    {
        if (Shown is { Guest: { } shown } panel && shown.nIndex == guest.nIndex) panel.UpdateChat(guest, favor, outcome);
    }
}
