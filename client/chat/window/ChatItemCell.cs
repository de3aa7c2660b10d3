/*
 * Turns one ChatData into a row of the message list and reports clicks on it. Init wires the
 * clicks once. SetData then runs for each message the row is given: it fills the texts and images,
 * has FillContent choose between battle report, big emoji and text and measure the result, and
 * lets PlaceParts position everything and set the row's height. Because a row can be given another
 * message later, each pass sets colors, visibility and sides anew, and the click handlers look up
 * the current message when they run. Clicks on senders, places and translations are raised as
 * ChatPanel events, while a shared hero is opened from here.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// One chat message: its sender, and the text on a background of the right size. The player's own messages are on the
/// right. Those of the game itself have a background that players' messages never have.
/// </summary>
[Layout("ChatItemCell")]
public sealed class ChatItemCell : ScrollCellBase
{
    const string OwnBackground = "lt_qp_y";
    const string OtherBackground = "lt_qp_z";
    const string SystemBackground = "UI_Chat_Game";
    const string TranslationColor = "#7A4A1CFF";
    /// <summary>
    /// The widest background, insets included, which leaves 396 - 2 * 14 = 368 for the text.
    /// </summary>
    const float MaxWidth = 396;
    const float InsetX = 14;
    const float InsetY = 9;
    const float PortraitWidth = 74;
    const float TimeHeight = 24;
    const float NameHeight = 25;
    const float HeadHeight = 62;
    const float MinHeight = 44;
    const float PortraitMarginX = 6;
    const float PortraitMarginY = 2;
    const float NameMargin = 4;
    const float TranslationMargin = 6;

    static readonly Color playerTextColor = new(0.07f, 0.09f, 0.16f);
    static readonly Color systemTextColor = new(0.92f, 0.86f, 0.78f);

    [Child("Timer")]
    CText mTimer = null!;

    [Child("Head")]
    CanvasRect mHeadTrans = null!;

    [Child("Head/HeadBg")]
    CButton mBgBtn = null!;

    [Child("Head/HeadBg/Head")]
    CImage HeadIcon = null!;

    [Child("Head/imgHeadBg")]
    CImage mHeadFrame = null!;

    [Child("NameGuild")]
    CText mNameGuild = null!;

    [Child("Content")]
    CanvasRect mContentTrans = null!;

    [Child("Content/di")]
    CImage mContextBg = null!;

    /// <summary>
    /// Sits on the same object as mContextBg, so hiding that object would take this button away
    /// too.
    /// </summary>
    [Child("Content/di")]
    CButton mButtonBg = null!;

    [Child("Content/Text")]
    ImageText mImageText = null!;

    [Child("Content/Translation")]
    CButton mTranslationBtn = null!;

    [Child("Content/TranslationState/Text")]
    CText mTranslationState = null!;

    [Child("Content/BattleReport")]
    SceneObject mBattleReport = null!;

    BattleReportItem battleReport = null!;
    /// <summary>
    /// The atlas that the layout gave mImageText, kept because a message can replace the one in
    /// use.
    /// </summary>
    ImageAtlas? smallEmojiAtlas;

    ChatData? Message => m_data as ChatData;

    public override void Init()
    {
        base.Init();
        // Must be read before the first SetData, which may assign another atlas.
        smallEmojiAtlas = mImageText.imageAtlas;
        battleReport = new(mBattleReport);
        battleReport.Start();
        mBgBtn.Clicked.Add(() => Raise(ChatPanel.ONCLICKITEM, Message));
        mButtonBg.Clicked.Add(OnClickText);
        // A click on the text beside a link counts as a click on the background.
        mImageText.onHrefClickNone.Add(_ => OnClickText());
        mImageText.onHrefClick.Add((link, _) => OpenLink(link));
        mTranslationBtn.Clicked.Add(() => Raise(ChatPanel.ONCLICKTRANSLATION, Message));
    }

    public override void Destroy()
    {
        // The report is created and started by this row in Init, so the row also has to end it.
        battleReport.OnDestroy();
        base.Destroy();
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Without a message the row keeps its previous content and size.
        if (Message is not { } message)
            return;
        mTimer.text = message.strTimer;
        mNameGuild.text = DescribeSender(message);
        API.UITools.SetPortrait(HeadIcon, message.HeadIcon);
        API.UITools.SetHeadFrame(mHeadFrame, message.HeadFrame);
        // Has to come before PlaceParts, which reserves a line at the bottom if the translation
        // state has text.
        ShowTranslation(message);
        PlaceParts(message, FillContent(message));
    }

    // ---------- content

    /// <summary>Shows the content, and returns the size that it needs.</summary>
    Vector2 FillContent(ChatData message)
    {
        // If the report can't be shown, SetData returns false and the message appears as ordinary
        // text.
        var isReport = message.IsBattleReport && battleReport.SetData(message.BattleReport);
        var isBigEmoji = message.BigAtlsName.Length > 0;
        battleReport.SetActive(isReport);
        mImageText.Owner.SetActive(!isReport);
        // A big emoji makes the background transparent instead of inactive, and its sprite is
        // still set.
        mContextBg.Color = new(1, 1, 1, isBigEmoji ? 0 : 1);
        mContextBg.ChangeSprite(
            message.System ? SystemBackground
            : message.Self ? OwnBackground
            : OtherBackground
        );
        if (isReport)
            return new(battleReport.Width, battleReport.Height);

        // Start from the layout's atlas, not from the current one, which may belong to the message
        // shown before.
        var atlas = message.AtlasFor(smallEmojiAtlas);
        if (mImageText.imageAtlas != atlas)
            mImageText.imageAtlas = atlas;
        mImageText.Color = message.System ? systemTextColor : playerTextColor;
        var text = message.System ? message.Context : Wording.OnPaper(message.Context);
        mImageText.text = text;
        // A big emoji has a fixed size, so it needs no measuring, and it returns before a
        // translation could be added.
        if (isBigEmoji)
            return new(ChatData.BigEmojiSize + 2 * InsetX, ChatData.BigEmojiSize + InsetY);
        var textSize = new Vector2(MaxWidth - 2 * InsetX, 0);
        // Add the translation before measuring, so that the background grows with it.
        if (TranslationDataManager.GetShownTranslation(message.Key) is { } translation)
            mImageText.text = $"{text}\n<color={TranslationColor}>{translation}</color>";
        // Make the text slightly wider than measured. Otherwise the last word of a line would wrap.
        return new(
            Math.Min(MaxWidth, mImageText.GetPreferredWithByRectSize(textSize) + 2 * InsetX + 2),
            Math.Max(MinHeight, mImageText.GetPreferredHeightByRectSize(textSize) + 2 * InsetY - 6)
        );
    }

    void ShowTranslation(ChatData message)
    {
        var state = message.ShowTranslationContent;
        mTranslationBtn.Owner.SetActive(message.CanTranslate);
        // Empty before a translation is requested and after it succeeds, since the translation
        // itself is then in the content. Other states get a text, and PlaceParts makes room for
        // it.
        mTranslationState.text =
            message.CanTranslate
            && state
                is not (
                    TranslationDataManager.TranslationState.NotTranslated
                    or TranslationDataManager.TranslationState.TranslatedSuccess
                )
                ? TranslationDataManager.GetStateContent(state)
                : "";
    }

    /// <summary>
    /// Returns the sender's name and titles. In the channels of the player's alliance, the alliance's name is left out.
    /// </summary>
    static string DescribeSender(ChatData message)
    {
        if (message.System)
            return message.Name;
        var (name, server) = (message.Name, message.ServerID);
        var (nobility, alliance, title) = (message.Nobility, message.GuildName, message.RealGuildPositioName);
        var isInAlliance =
            message.Channel
            is (int)ChatTypeData.CHATROOMTYPE_GUILD
                or >= (int)ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN;
        var isOtherWorld = message.Channel == (int)ChatTypeData.CHATROOMTYPE_NEWWORLD;
        // The order of the cases matters. A title is dropped if there is no alliance name,
        // whatever the channel. The last three cases are reached only when both are present.
        return (alliance.Length > 0, title.Length > 0) switch
        {
            (false, _) when isOtherWorld => Format("UIChatWorld5", name, server, nobility), // "{0} of {1} ({2})"
            (false, _) => Format("UIChatNormal", name, nobility),
            (_, false) when isInAlliance => Format("UIChatNormal", name, nobility),
            (_, false) when isOtherWorld => Format("UIChatWorld4", name, server, nobility, alliance), // "{0} of {1} ({2})"
            (_, false) => Format("UIChatWorld1", name, nobility, alliance),
            _ when isInAlliance => Format("UIChatGuild1", name, nobility, title),
            // "{0} of {1} ({2}, {4})"
            _ when isOtherWorld => Format("UIChatWorld3", name, server, nobility, alliance, title),
            _ => Format("UIChatWorld2", name, nobility, alliance, title),
        };

        static string Format(string key, params ReadOnlySpan<object?> values) => API.Text.GetUIString(key, values);
    }

    // ---------- placement

    void PlaceParts(ChatData message, Vector2 size)
    {
        var top = message.strTimer.Length > 0 ? TimeHeight : 0;
        var isOnRight = message.Self;
        PlacePart(mHeadTrans, isOnRight, fromSide: PortraitMarginX, fromTop: top + PortraitMarginY);
        PlacePart(mNameGuild.Box, isOnRight, fromSide: PortraitWidth + NameMargin, fromTop: top);
        mNameGuild.alignment = isOnRight ? TextAnchor.MiddleRight : TextAnchor.MiddleLeft;
        PlacePart(mContentTrans, isOnRight, fromSide: PortraitWidth, fromTop: top + NameHeight);
        mContentTrans.Size = size;
        mTranslationBtn.Box.AnchoredPosition = new(size.X + TranslationMargin, 0);
        // With a time, a text 44 high and a state, the row is 24 + max(62, 25 + 44) + 25 = 118
        // high. HeadHeight decides only when the content is lower than 37.
        var stateHeight = mTranslationState.text.Length > 0 ? NameHeight : 0;
        ResetItemSize(
            new(((CanvasRect)Transform).Size.X, top + Math.Max(HeadHeight, NameHeight + size.Y) + stateHeight)
        );
    }

    /// <summary>
    /// Pins the part to the upper left or right corner of its parent. Y points up, so distances
    /// from the top are negative: the portrait of a message with a time is at (6, -26), or at (-6,
    /// -26) on the right.
    /// </summary>
    static void PlacePart(CanvasRect part, bool isOnRight, float fromSide, float fromTop)
    {
        part.AnchorMin = part.AnchorMax = part.Pivot = new(isOnRight ? 1 : 0, 1);
        part.AnchoredPosition = new(isOnRight ? -fromSide : fromSide, -fromTop);
    }

    // ---------- clicks

    /// <summary>
    /// Opens the shared place or hero, if the message was sent to share one. Otherwise opens the sender's card, if it
    /// is another player.
    /// </summary>
    void OnClickText()
    {
        // A place takes precedence over a hero. The last case doesn't filter by sender, so
        // listeners also get the player's own messages.
        if (Message is { RealShare: true, SharePosition: true } shared)
            Raise(ChatPanel.OnSHAREPOINT, shared.SharePosX, shared.SharePosY);
        else if (Message?.Hero is { } hero)
            ShowHero(hero);
        else
            Raise(ChatPanel.ONCLICKITEM, Message);
    }

    void OpenLink(string link)
    {
        // A link of exactly two parts is a place: "120,45" raises X 120 and Y 45. Another link
        // opens the message's hero, or does nothing if there is none.
        if (link.Split(',') is [var x, var y])
            Raise(ChatPanel.OnSHAREPOINT, Tolerant.Int(x), Tolerant.Int(y));
        else if (Message?.Hero is { } hero)
            ShowHero(hero);
    }

    static void ShowHero(SharedHero hero)
    {
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(hero.Card) is not { } card)
            return;
        // Built from the card, stage and level in the message, so it doesn't depend on the heroes
        // that the reader owns.
        var preview = new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0) { nStage = hero.Stage };
        HeroManager.Instance.SetEvoHeroLv(preview, hero.Level);
        NewHeroCardInfoPanelSvr.OpenPreview(preview);
    }
}
