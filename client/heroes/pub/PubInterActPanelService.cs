using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>A conversation with a guest of the pub. Open it with the guest's <see cref="CardRecruitInfo"/>.</summary>
public sealed class PubInterActPanelService : WindowService<PubInterActPanel>
{
    /// <summary>A choice in the conversation: words or a gift of the player.</summary>
    /// <param name="mInfo">The row in the table "InteractiveType". Null for the last words, once the guest is leaving
    /// or has joined.</param>
    /// <param name="bInPack">Whether the player has ever had this card. They then talk like old friends.</param>
    /// <param name="game">The game if the player offers a stake in one, otherwise null.</param>
    /// <param name="strMissContent">The player's words of farewell.</param>
    /// <param name="favor">The name of what the choice increases, such as friendship or trust.</param>
    /// <param name="prize">Text for what the guest gives once they trust the player enough.</param>
    /// <param name="hasJoined">Whether the guest stays with the player, so that there is no farewell.</param>
    public sealed record InteractiveTypeInfoAdv(
        InteractiveTypeInfo? mInfo,
        bool bInPack,
        bool bEnoughMoney,
        InteractiveTypeInfo? game = null,
        string strMissContent = "",
        string favor = "",
        string prize = "",
        bool hasJoined = false
    )
    {
        /// <summary>Not in use: whether the guest is leaving or has joined, so that the conversation is over.</summary>
        public bool bMiss => mInfo is null;
    }

    CardRecruitInfo? guest;
    readonly PubRecuitRecord guests = new();
    readonly PubFavorRecord trust = new();

    protected override void OnStart(VarStore? varStore)
    {
        guest = varStore?.Get<CardRecruitInfo>();
        // An empty list doesn't mean that the guest has left: during a reconnect there are no guests for a moment.
        Keep(guests, () =>
        {
            if (guests.Data.Count > 0)
                Shown?.CheckGuest();
        });
        Keep(trust);
        Receive<GuestReaction>(PubAnswers.S2C_SUB_MSG_INTERACT, reaction =>
            UpdateChat(reaction.Seat, reaction.Trust, reaction.Outcome)
        );
        Receive<FinishedGame>(PubAnswers.S2C_SUB_MSG_HANDLE_RANDOM, game =>
            UpdateChat(game.Seat, game.Trust, game.Outcome)
        );
        Receive<AnsweredErrand>(PubAnswers.S2C_SUB_MSG_HANDLE_TASK, errand =>
            UpdateChat(errand.Seat, newTrust: null, errand.Outcome)
        );
        // The list of heroes can change, for example when one leaves to teach another.
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.ShowLeaders());
    }

    protected override void OnShown(PubInterActPanel panel) => panel.Fill(guest, guests, trust);

    protected override void OnPanel(PubInterActPanel panel)
    {
        panel.On<HeroInfo>(PubInterActPanel.ON_CLICK_CHECK, OpenDetails);
        panel.On<InteractiveTypeInfoAdv>(PubInterActPanel.ON_CLICK_INTERACT, choice => Choose(panel, choice));
        panel.On<int, bool>(PubInterActPanel.ON_ANSWER, (topic, agrees) => AnswerErrand(panel, topic, agrees));
    }

    static void OpenDetails(HeroInfo guest)
    {
        if (guest.ItemType != (int)Card_Type.HeroCard)
            HeroSoldierInfoPanelService.OpenFor(guest.SoldierLvType);
        else
            NewHeroCardInfoPanelSvr.OpenPreview(guest.ID);
    }

    /// <summary>Says or gives what the player has chosen.</summary>
    static void Choose(PubInterActPanel panel, InteractiveTypeInfoAdv choice)
    {
        if (choice.mInfo is not { } topic || panel.Guest is not { } guest)
            return;
        if (panel.ShouldWarn(topic, choice.game))
        {
            panel.RememberWarning();
            SingleRequest.Ask(topic.Name, API.Text.GetUIString("UI_RareHeroTip"), () => panel.Conversation, SendOnce);
        }
        else
            SendOnce();

        void SendOnce() => SingleRequest.Send(panel.Actions, () => panel.ShownConversation, Send);

        void Send()
        {
            if (choice.game is { } game)
                Helper.Net.Send(
                    PubOrders.C2S_SUB_MSG_HANDLE_RANDOM,
                    new PlayWithGuest
                    {
                        Seat = guest.nIndex,
                        Game = game.InteractiveType,
                        Stake = topic.InteractiveType,
                    }
                );
            else
                Helper.Net.Send(
                    PubOrders.C2S_SUB_MSG_INTERACT,
                    new TalkToGuest { Seat = guest.nIndex, Topic = topic.InteractiveType }
                );
        }
    }

    static void AnswerErrand(PubInterActPanel panel, int topic, bool agrees)
    {
        if (panel.Guest is not { } guest)
            return;
        var order = new AnswerErrand
        {
            Seat = guest.nIndex,
            Topic = topic,
            Answer = agrees ? INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT : INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE,
        };
        SingleRequest.Send(
            panel.Talk,
            () => panel.Conversation,
            () => Helper.Net.Send(PubOrders.C2S_SUB_MSG_HANDLE_TASK, order)
        );
    }

    /// <summary>Shows the guest's reaction.</summary>
    /// <param name="newTrust">How much the guest trusts the player now; null if this hasn't changed.</param>
    void UpdateChat(int seat, int? newTrust, CARD_MISS_TYPE outcome)
    {
        if (Shown is { } panel && panel.Guest?.nIndex == seat)
            panel.UpdateChat(newTrust ?? trust.GetRecruitFavor(panel.Guest.heroInfo.ID), outcome);
    }
}
