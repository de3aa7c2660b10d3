using static Ordovan.GameLogic.Service.PubInterActPanelService;
using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The conversation with a guest: what was said, how much the guest trusts the player, and what the player can say
/// next.
/// </summary>
[Layout("PubInterActPanel")]
public sealed class PubInterActPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised with the option that the player has chosen for the guest.</summary>
    public const int ON_CLICK_INTERACT = 1001;

    /// <summary>
    /// Raised when the player wants details about the guest, or about the soldiers that the guest teaches. The data
    /// is the guest's configuration.
    /// </summary>
    public const int ON_CLICK_CHECK = 1002;

    /// <summary>
    /// Raised when the player answers a request for an errand. Values: the topic, and whether the player agrees.
    /// </summary>
    public const int ON_ANSWER = FakeChatCell.OnAnswer;

    const float AnswerSeconds = 0.9f;
    const float GoodbyeSeconds = 2;
    const string AnswerTimer = "OnShowFullChat";
    const string GoodbyeTimer = "OnShowSayGoodbyeTimer";

    /// <summary>
    /// The rare heroes about whom the player has been warned that they won't stay long. There is only one warning for
    /// each until the program ends.
    /// </summary>
    static readonly HashSet<string> rareHeroTipList = [];

    [Child("UIFrame/Background")]
    CRawImage mBg = null!;

    [Child("btnClose")]
    CButton mbtnClose = null!;

    [Child("Capital")]
    SceneObject mCapital = null!;

    [Child("Card/Figure")]
    CRawImage mFigure = null!;

    [Child("Card/Look")]
    CButton mLookAtHim = null!;

    [Child("Card/btnLook")]
    CButton mbtnLook = null!;

    [Child("Card/Halo")]
    CRawImage mHalo = null!;

    [Child("Card/Name")]
    CText mName = null!;

    [Child("Card/Stars")]
    Transform mStars = null!;

    [Child("Card/RecruitCount")]
    CText mRecruitCount = null!;

    [Child("Actions")]
    SceneObject mActions = null!;

    [Child("Card/Desc")]
    CText mCardDesc = null!;

    [Child("Card/Leaders")]
    SceneObject mLeaders = null!;

    [Child("Card/Leaders/HeroScroll")]
    LoopHorizontalScrollRect mHeroRect = null!;

    [Child("Card/Favor/FavorTitle")]
    CText mFavorTitle = null!;

    [Child("Card/Favor/FavorSlider")]
    Slider mFavorSlider = null!;

    [Child("Card/Favor/FavorNum")]
    CText mFavorNum = null!;

    [Child("Actions/Scroll")]
    LoopVerticalScrollRect mInteractScroll = null!;

    [Child("Tries")]
    CText mTries = null!;

    [Child("ChatScroll")]
    LoopVerticalScrollRect mChatScroll = null!;

    PubDialogue dialogue = null!;
    PurseSubUI purse = null!;
    PubRecuitRecord? guests;
    PubFavorRecord? trust;

    /// <summary>Whether the guest trusts the player completely.</summary>
    bool hasFullTrust;

    /// <summary>Whether the guest has left or joined, so that the conversation is over.</summary>
    bool isGone;

    public CardRecruitInfo? Guest { get; private set; }
    public SceneObject Actions => mActions;
    public SceneObject Talk => mChatScroll.Owner;

    /// <summary>The server's list of what was said. It changes with each answer.</summary>
    public string Conversation { get; private set; } = "";

    /// <summary>
    /// The list of what was said, up to the last answer that the window has shown. While a newer answer is still to be
    /// shown, the choices are blocked, so that a double-click doesn't give something twice.
    /// </summary>
    public string ShownConversation { get; private set; } = "";

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        purse = new(mCapital);
        mLookAtHim.Clicked.Add(AskForDetails);
        mbtnLook.Clicked.Add(AskForDetails);
        mChatScroll.SetCellClass<FakeChatCell>();
        Forward(mChatScroll, FakeChatCell.OnAnswer);
        mHeroRect.SetCellClass<HeroIconCell>();
        mHeroRect.On<General>(HeroIconCell.ON_CLICK, static hero => NewHeroCardInfoPanelSvr.OpenFor(hero));
        mInteractScroll.SetCellClass<InterActCell>();
        mInteractScroll.On<InteractiveTypeInfoAdv>(ON_CLICK_INTERACT, choice =>
        {
            if (isGone)
                Close();
            else
                Raise(ON_CLICK_INTERACT, choice);
        });
        API.UITools.SetRawImage(
            mBg,
            ResourceDefine.BackgroundPath,
            API.Role.HasEuropeanCity ? "Luo_lvguan" : "Han_lvguan"
        );
    }

    /// <summary>Shows the guest and the conversation so far, or closes the window if the guest has left.</summary>
    public void Fill(CardRecruitInfo? newGuest, PubRecuitRecord guests, PubFavorRecord trust)
    {
        Guest = newGuest;
        this.guests = guests;
        this.trust = trust;
        if (Guest is not { heroInfo: var hero } || FindGuest() is not { } guest)
        {
            Close();
            return;
        }
        dialogue = new(hero, API.DataService.Running<GeneralInfoService>()?.IsHadByID(hero.ID) == true);
        API.UITools.SetRawImage(mFigure, ResourceDefine.Hero2048PhotoPath, PubDialogue.GetLargePicture(hero));
        mName.text = PubDialogue.GetName(hero);
        mName.Color = HeroColors.Of(hero.Color);
        mHalo.Color = HeroColors.Of(hero.Color);
        HeroManager.Instance.SetHereStar(mStars, hero.Color, stageLv: 0, (Card_Type)hero.ItemType);
        mFavorTitle.text = dialogue.FavorTitle;
        if (mbtnLook.Owner.Get<Hint>() is { } hint)
            // "About this hero" / "About these soldiers"
            hint.key = hero.ItemType == (int)Card_Type.HeroCard ? "UIRecruit021" : "UIRecruit042";
        SetFavorPart(trust.GetRecruitFavor(hero.ID));
        ShowLeaders();
        Conversation = guest.strDialog;
        ShownConversation = guest.strDialog;
        ShowChat(dialogue.ParseDialog(Conversation));
        Refresh();
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(AnswerTimer);
        Helper.Timer.DestroyTimer(GoodbyeTimer);
        purse?.OnDestroy();
        base.OnDestroy();
    }

    void AskForDetails()
    {
        if (Guest is null)
            return;
        PubDialogue.PlayVoice(Guest.heroInfo);
        Raise(ON_CLICK_CHECK, Guest.heroInfo);
    }

    /// <summary>Returns the guest's current data, or null if they have left or somebody else has the seat.</summary>
    PubRecuitCard? FindGuest() =>
        guests?.Seated.Find(seated => seated.nIndex == Guest?.nIndex && seated.strConfig == Guest.heroInfo.ID);

    /// <summary>
    /// Closes the window if the guest has left or joined without a farewell, for example during a lost connection. If
    /// the guest is still there, shows the answers that were lost with the connection.
    /// </summary>
    public void CheckGuest()
    {
        if (isGone)
            return;
        if (FindGuest() is not { } guest)
            Close();
        else if (API.Connect.Block.IsReconnecting)
            UpdateChat(trust!.GetRecruitFavor(guest.strConfig), CARD_MISS_TYPE.NONE);
    }

    /// <summary>
    /// Returns whether to warn the player that a rare guest won't stay long, and that gifts of silver win more trust.
    /// There is one warning for each rare hero that the player doesn't have yet. It isn't needed if the player is just
    /// giving silver, or if the guest joins for free.
    /// </summary>
    /// <param name="game">The game if the choice is a stake in one, otherwise null.</param>
    public bool ShouldWarn(InteractiveTypeInfo topic, InteractiveTypeInfo? game)
    {
        if (Guest is not { heroInfo: { Color: >= HeroQuality.Great } hero })
            return false;
        var joinsForFree = topic.InterActOpType == (int)INTERACT_OPTYPE.INTERACT_FREE_FOR_CARD;
        var givesSilver = game is null && topic.Consume?.ItemName == (int)CapitalType.CAPITAL_SILVER;
        return !joinsForFree && !givesSilver && !dialogue.IsOwned && !rareHeroTipList.Contains(hero.ID);
    }

    /// <summary>Remembers that the player has been warned about this rare guest.</summary>
    public void RememberWarning() => rareHeroTipList.Add(Guest!.heroInfo.ID);

    public void Refresh()
    {
        mRecruitCount.text = dialogue?.Cards ?? "";
        if (dialogue is null || isGone || ShownConversation != Conversation || FindGuest() is not { } guest)
            return;
        var conversation = PubTalk.Read(guest.strDialog);
        mTries.text = API.Text.GetUIString(
            "PubTries",
            PubRules.ExchangesUntilLeaving - PubTalk.CountExchanges(conversation)
        );
        var offer = conversation.LastOrDefault() is { IsOpen: true } question
            ? PubDialogue.GetTopic(question.Topic)
            : null;
        // Hide the choices while the guest is waiting for a yes or no.
        mActions.SetActive(offer?.InteractiveType != PubRules.Errand);
        var stakes = CreateChoices(offer?.SubInteractList ?? "", offer);
        var topics = CreateChoices(guest.strInterAct, game: null).Where(choice => choice.mInfo != offer);
        ShowChoices([.. stakes, .. topics]);
    }

    /// <summary>Returns what the player can say or give, from a list for <see cref="PubRules.ReadTopics"/>.</summary>
    /// <param name="game">The game, if the choices are stakes in one; otherwise null.</param>
    IEnumerable<InteractiveTypeInfoAdv> CreateChoices(string topics, InteractiveTypeInfo? game) =>
        PubDialogue
            .GetTopics(topics)
            .Select(topic => new InteractiveTypeInfoAdv(
                topic,
                dialogue.IsKnown,
                topic.Consume is not { ItemVaule: > 0 } price || HeroCosts.CanPay(price),
                game,
                favor: dialogue.FavorTitle,
                prize: dialogue.Prize
            ));

    /// <summary>Shows how the conversation has gone on, and says farewell if the guest leaves.</summary>
    /// <param name="favor">How much the guest trusts the player now.</param>
    /// <param name="outcome">Whether the guest leaves, joins the player, or stays to talk.</param>
    public void UpdateChat(int favor, CARD_MISS_TYPE outcome)
    {
        if (isGone || FindGuest() is not { } guest || guest.strDialog == Conversation)
            return;
        Conversation = guest.strDialog;
        SetFavorPart(favor);
        isGone = outcome != CARD_MISS_TYPE.NONE;
        ShowChat(dialogue.ParseDialog(Conversation), () =>
        {
            ShownConversation = Conversation;
            if (isGone)
                SayFarewell(favor, outcome);
            else
                Refresh();
        });
    }

    void SayFarewell(int favor, CARD_MISS_TYPE outcome)
    {
        mTries.text = "";
        mActions.SetActive(true);
        var (goodbye, farewell) = dialogue.EndConversation(favor, outcome);
        Helper.Timer.CreateNormalTimer(GoodbyeTimer, GoodbyeSeconds - AnswerSeconds, _ => AddLine(goodbye));
        ShowChoices([
            new(
                mInfo: null,
                dialogue.IsKnown,
                bEnoughMoney: true,
                strMissContent: farewell,
                hasJoined: outcome == CARD_MISS_TYPE.OBTAIN
            ),
        ]);
    }

    /// <summary>Shows how much the guest trusts the player.</summary>
    void SetFavorPart(int favor)
    {
        var maxFavor = Math.Max(1, Guest!.heroInfo.MaxFavor);
        mFavorNum.text = $"{favor} / {maxFavor}";
        mFavorSlider.Value = Math.Min(1, favor / (float)maxFavor);
        hasFullTrust = favor >= maxFavor;
        if (hasFullTrust)
            mCardDesc.text = "";
    }

    /// <summary>
    /// Shows which of the player's heroes could use the sergeant's manual, or else how to win the guest. There is no
    /// advice if the guest already trusts the player completely.
    /// </summary>
    public void ShowLeaders()
    {
        if (dialogue?.Leaders is not { } leaders)
            return;
        mLeaders.SetActive(leaders.Count > 0);
        mCardDesc.text = hasFullTrust || leaders.Count > 0 ? "" : dialogue.Description;
        mHeroRect.Fill(leaders);
    }

    void ShowChoices(List<InteractiveTypeInfoAdv> choices) => mInteractScroll.Fill(choices);

    /// <summary>
    /// Shows the conversation. The last line appears after a short delay, as if it were being spoken.
    /// </summary>
    /// <param name="whenSpoken">Called when the last line has appeared.</param>
    void ShowChat(List<FakeChatData> lines, Action? whenSpoken = null)
    {
        Helper.Timer.DestroyTimer(AnswerTimer);
        mChatScroll.SetObjectsToFill(lines[..^1]);
        mChatScroll.RefillCellsFromEnd();
        Helper.Timer.CreateNormalTimer(AnswerTimer, AnswerSeconds, _ =>
        {
            AddLine(lines[^1]);
            whenSpoken?.Invoke();
        });
    }

    void AddLine(FakeChatData line)
    {
        mChatScroll.AddSingleItemAtEnd(line);
        mChatScroll.RefillCellsFromEnd();
    }
}
