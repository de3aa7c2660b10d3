namespace Ordovan.GameLogic.UI;

/// <summary>The conversation between the player and a guest, created from the list that the server sends.</summary>
/// <param name="isKnown">Whether the player has ever had this hero or manual. If so, they talk like old
/// friends.</param>
public sealed class PubDialogue(HeroInfo hero, bool isKnown)
{
    // The number of variants of each phrase.
    const int OpeningCount = 4;
    const int GameAnswerCount = 4;
    const int RequestCount = 3;
    const int StoryCount = 3;
    const int ThanksCount = 3;
    const int FarewellCount = 3;

    /// <summary>
    /// The keys of the texts with which a guest gives an item, by the item's id. So far, the server gives only the
    /// first of these items.
    /// </summary>
    static readonly Dictionary<string, string> gifts = new()
    {
        ["Exp1001"] = "InterChatGift_01", // "Worn Journal" / "Take this. {0} × {1}. I know it by heart."
        ["Exp1002"] = "InterChatGift_02", // "Field Notes" / "Here, {0} × {1}. It helped me once."
        ["Exp1003"] = "InterChatGift_03", // "Captain's Log" / "You have earned this: {0} × {1}."
        ["Skill1001"] = "InterChatGift_03", // "Plain Treatise" / "You have earned this: {0} × {1}."
        ["Exp1004"] = "InterChatGift_04", // "Marshal's Memoirs" / "I rarely give this away: {0} × {1}."
        ["Skill1002"] = "InterChatGift_04", // "Fine Treatise" / "I rarely give this away: {0} × {1}."
        ["Exp1005"] = "InterChatGift_05", // "Chronicle of Kings" / "Don't tell anybody where you got this: {0} × {1}."
        ["Skill1003"] = "InterChatGift_05", // "Master Treatise" / "Don't tell anybody where you got this: {0} × {1}."
    };

    const string Sergeant = "Sergeant";

    readonly string portrait = GetPortrait(hero);

    public bool IsKnown => isKnown;

    // ---------- guests: heroes, and sergeants who have a manual for soldiers

    static bool IsHero(HeroInfo guest) => guest.ItemType == (int)Card_Type.HeroCard;

    /// <summary>Returns the guest's portrait. There is one sergeant for each class of soldiers.</summary>
    static string GetPortrait(HeroInfo guest) =>
        IsHero(guest) ? API.UITools.GetHeroPath(guest.ID) : Sergeant + guest.ColSoldierType;

    public static string GetLargePicture(HeroInfo guest) =>
        IsHero(guest) ? API.UITools.Get2048HeroPath(guest.ID) : Sergeant + guest.ColSoldierType + "_2048";

    /// <summary>Plays the sound for a click on the guest.</summary>
    public static void PlayVoice(HeroInfo guest) =>
        API.Sound.PlayUIAudio(IsHero(guest) ? "UI_Taven_HeroClick" : "UI_Taven_SoliderClick");

    /// <summary>Returns the guest's name. Sergeants are named after their soldiers.</summary>
    public static string GetName(HeroInfo guest) =>
        IsHero(guest)
            ? HeroManager.GetName(guest.ID)
            : API.Text.GetUIString("PubSergeant", API.Text.GetNameString(guest.ID));

    /// <summary>Returns a row of the table "InteractiveType".</summary>
    public static InteractiveTypeInfo? GetTopic(int id) =>
        Tables.Get<InteractiveTypeSerializer>()?.GetInterActTypeByType(id);

    /// <summary>
    /// Returns the rows of the table "InteractiveType" for a list of topics, which <see cref="PubRules.ReadTopics"/>
    /// reads.
    /// </summary>
    public static IEnumerable<InteractiveTypeInfo> GetTopics(string topics) =>
        PubRules.ReadTopics(topics).Select(GetTopic).OfType<InteractiveTypeInfo>();

    /// <summary>
    /// Whether the player has this hero, maybe in a later form, when the conversation begins. A hero who has left the
    /// player can join again. For a sergeant, whether the player has ever had the manual.
    /// </summary>
    public bool IsOwned { get; } = IsHero(hero) ? HasHero(hero.ID) : isKnown;

    static bool HasHero(string id) => API.DataService.Running<GeneralInfoService>()?.FindOwned(id) is not null;

    /// <summary>The end of the text keys if the player has had this guest's card before. Otherwise empty.</summary>
    string Suffix => isKnown ? "_InPack" : "";

    string Name => API.Text.GetNameString(IsSoldier ? hero.ID : "HeroSuit_" + hero.CharacterSuitID);
    bool IsSoldier => !IsHero(hero);

    /// <summary>The part of the text keys that depends on the guest.</summary>
    string GuestKind =>
        (IsOwned, IsSoldier) switch
        {
            (true, true) => "HadSoldier",
            (true, false) => "HadHero",
            (false, true) => "NotSoldier",
            _ => "NotHadHero",
        };

    /// <summary>Text for what the player gets once the guest trusts them enough.</summary>
    public string Prize
    {
        get
        {
            if (IsSoldier)
                return API.Text.GetUIString("PubGain_Manual");
            return API.Text.GetUIString(IsOwned ? "PubGain_Star" : "PubGain_Joins");
        }
    }

    /// <summary>The name of the guest's trust, such as friendship for an old companion.</summary>
    public string FavorTitle => API.Text.GetUIString($"UITavern{GuestKind}Favor");

    public string Description =>
        API.Text.GetUIString($"UITavern{GuestKind}Desc") + (IsSoldier ? "\n" + DescribeUse(hero.ID) : "");

    /// <summary>The player's heroes who could use what a sergeant teaches.</summary>
    public List<General> Leaders =>
        !IsSoldier
            ? []
            : API.DataService.Running<HeroSoldierDataService>()
                ?.GetGeneralListBySoldierRealType(SoldierRules.LineOf(hero.SoldierLvType))
                ?? [];

    /// <summary>Returns a text that says whether any of the player's heroes could use the manual.</summary>
    static string DescribeUse(string manual) =>
        API.Text.GetUIString(
            API.DataService.Running<GeneralInfoService>()
                ?.GetGenerals()
                .Exists(hero => HeroSoldierDataService.CanUseManual(hero, manual)) == true
                ? "UIRecruit046" // "One of your heroes can learn to lead these soldiers."
                : "UIRecruit045" // "None of your heroes leads these soldiers."
        );

    /// <summary>
    /// Text with the number of cards that the player has: the sergeant's manuals, or star cards of a hero that they
    /// already have.
    /// </summary>
    public string Cards
    {
        get
        {
            if (!IsSoldier && !IsOwned)
                return "";
            var count = IsSoldier
                ? MaterialInfoService.Count(hero.ID)
                : HeroManager.Instance.GetHeroUpCardCount(hero.ID);
            return API.Text.GetUIString("UIRecruit036", count); // "Cards: {0}"
        }
    }

    static FakeChatData Player(string text) => new(text, bLeft: false);

    FakeChatData Guest(string text) => new(text, bLeft: true, portrait);

    // ---------- lines

    /// <summary>Returns the lines of the conversation, from the server's list of what was said.</summary>
    public List<FakeChatData> ParseDialog(string strDialog)
    {
        var phrases = PubInterChatRandomRecode.LoadPubChatFile(hero.ID);
        var opening = phrases.DrawOpening(OpeningCount);
        List<FakeChatData> lines =
        [
            Player(API.Text.GetUIString($"InterActBeginPlayer_{opening:00}")),
            Guest(API.Text.GetUIString($"InterActBeginNPC_{opening:00}")),
        ];
        var greetings = 0;
        var treats = 0;
        foreach (var (index, talk) in PubTalk.Read(strDialog).Index())
        {
            if (GetTopic(talk.Topic) is not { } topic)
                continue;
            lines.Add(Player(API.Text.GetUIString(topic.Desc + Suffix)));
            switch ((INTERACT_OPTYPE)topic.InterActOpType)
            {
                case INTERACT_OPTYPE.INTERACT_MONEY_FOR_MONEY:
                    lines.AddRange(DescribeGame(talk, phrases.DrawVariant(index, GameAnswerCount)));
                    continue;
                case INTERACT_OPTYPE.INTERACT_TASK_FOR_FAVOR:
                    lines.AddRange(DescribeErrand(talk, phrases.DrawVariant(index, RequestCount)));
                    continue;
            }
            if (talk.Topic == PubRules.Greet)
                greetings++;
            if (talk.Topic is PubRules.Ale or PubRules.Feast)
                treats++;
            // The variants take turns. Which story comes first depends on the opening.
            var story = (opening + greetings) % StoryCount + 1;
            var thanks = (treats + ThanksCount - 1) % ThanksCount + 1;
            lines.Add(Guest(GetAnswer(talk, topic, story, thanks) + DescribeGift(talk)));
        }
        phrases.SavePubChatFile();
        return lines;
    }

    string GetAnswer(PubTalk talk, InteractiveTypeInfo topic, int story, int thanks) =>
        FindOwnWords(talk.Topic, story, thanks) is { } ownWords
            ? ownWords + "\n" + DescribeTrust(talk.Trust)
            : API.Text.GetUIString(
                (topic.Desc + Suffix).Replace("_Desc", "H1_Desc"),
                GetColorTag(talk.Trust),
                Name,
                FavorTitle,
                talk.Trust
            );

    /// <summary>
    /// Returns the hero's own words, or null if there are none. Sergeants have none, because all of them say the same.
    /// </summary>
    string? FindOwnWords(int topic, int story, int thanks)
    {
        var kind = topic switch
        {
            PubRules.Greet => "Talk" + story,
            PubRules.Ale or PubRules.Feast => "Treat" + thanks,
            PubRules.Blade or PubRules.Debt => "Gift",
            _ => null,
        };
        if (kind is null)
            return null;
        var key = $"{hero.ID}_{kind}";
        var text = API.Text.GetUIString(key);
        return text == key ? null : text;
    }

    static string DescribeGift(PubTalk talk) =>
        talk.GiftCount > 0 && gifts.TryGetValue(talk.Gift, out var key)
            ? "\n" + API.Text.GetUIString(key, talk.GiftCount, API.Text.GetNameString(talk.Gift))
            : "";

    /// <summary>
    /// Returns the guest's invitation to a game and, if the player has played it, the stake and result.
    /// </summary>
    IEnumerable<FakeChatData> DescribeGame(PubTalk talk, int variant)
    {
        yield return Guest(API.Text.GetUIString($"InterChatCapital_{variant:00}"));
        if (talk.Answer != INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT || GetTopic(talk.Stake) is not { } stake)
            yield break;
        yield return Player(API.Text.GetUIString(stake.Desc + Suffix));
        yield return Guest(DescribeOutcome(stake, talk.Won) + (talk.Trust > 0 ? "\n" + DescribeTrust(talk.Trust) : ""));
    }

    /// <summary>Returns the guest's request for an errand, and the reaction to the player's answer.</summary>
    IEnumerable<FakeChatData> DescribeErrand(PubTalk talk, int variant)
    {
        var isRefused = talk.Answer == INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE;
        var request =
            API.Text.GetUIString($"InterChatTask_{variant:00}")
            + "\n"
            + API.Text.GetUIString($"PubTask_{talk.Errand}")
            + (isRefused ? "" : DescribeProgress(talk));
        yield return Guest(request) with
        {
            TopicToAnswer = talk.IsOpen ? talk.Topic : 0,
        };
        // The names of these texts are about the guest, not about the player's answer, and therefore look swapped.
        if (talk.Answer == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT)
            yield return Guest(API.Text.GetUIString($"PubTaskRefuse{variant:00}"));
        if (isRefused)
            yield return Guest(API.Text.GetUIString($"PubTaskAccept{variant:00}"));
    }

    static string DescribeProgress(PubTalk talk)
    {
        var tasks = API.DataService.Running<TaskDataService>();
        var task = tasks?.FindTask(talk.Errand);
        var total = task?.TotalProgress ?? tasks?.GetTaskMainInfo(talk.Errand)?.TotalCount.ToString() ?? "";
        // A finished task is no longer in the task list. If the player had accepted it, show it as done.
        var isFinished = task is null && talk.Answer == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT;
        return API.Text.GetUIString("PubTaskProgress", isFinished ? total : task?.CurrentProgress ?? "0", total);
    }

    // ---------- games

    /// <summary>Returns the possible results of a game with this stake.</summary>
    static IEnumerable<InteractiveTypeInfo> GetOutcomes(InteractiveTypeInfo stake) => GetTopics(stake.SubInteractList);

    static int GetPrize(InteractiveTypeInfo outcome) =>
        Tolerant.Int(outcome.RewardMoney.Split(':').ElementAtOrDefault(1));

    public static int GetMaxPrize(InteractiveTypeInfo stake) =>
        GetOutcomes(stake).Select(GetPrize).DefaultIfEmpty().Max();

    /// <summary>
    /// Returns what the guest says about the result of a game, with the money that the player has won.
    /// </summary>
    string DescribeOutcome(InteractiveTypeInfo stake, long wonMoney)
    {
        var outcome = GetOutcomes(stake).FirstOrDefault(possible => GetPrize(possible) >= wonMoney);
        return outcome is null
            ? ""
            : API.Text.GetUIString(outcome.Desc + Suffix) + (wonMoney > 0 ? "\n+ " + Wording.Amount(wonMoney) : "");
    }

    // ---------- farewell

    /// <summary>
    /// Returns the guest's farewell and the last thing that the player can say. The next conversation will use new
    /// variants of the phrases.
    /// </summary>
    public (FakeChatData Guest, string Player) EndConversation(int favor, CARD_MISS_TYPE outcome)
    {
        PubInterChatRandomRecode.DeletePubChatFile(hero.ID);
        if (outcome == CARD_MISS_TYPE.OBTAIN && IsSoldier)
            return (
                Guest(API.Text.GetUIString("InterChatObtain_Manual")),
                API.Text.GetUIString("InterChatObtain_Thanks")
            );
        if (outcome == CARD_MISS_TYPE.OBTAIN)
        {
            var variant = hero.CharacterSuitID % FarewellCount + 1;
            return (
                Guest(API.Text.GetUIString($"InterChatObtain_{variant:00}")),
                API.Text.GetUIString(IsOwned ? "PubObtain_Known" : "UIRecruit035", Name) // "{0} joins you!"
            );
        }
        var kind = (isKnown, IsSoldier) switch
        {
            (true, true) => "_04",
            (true, false) => "_02",
            (false, true) => "_03",
            _ => "_01",
        };
        return (
            Guest(API.Text.GetUIString("InterChatNPCEscape" + kind, Name, FavorTitle, favor)),
            API.Text.GetUIString("InterChatPlayerEscape" + kind)
        );
    }

    /// <summary>Returns a text that says how much the guest trusts the player.</summary>
    string DescribeTrust(int trust) =>
        API.Text.GetUIString("InterActSpecialFavor_Desc", GetColorTag(trust), FavorTitle, trust);

    /// <summary>Returns the tag that colours a text. The colour shows how high the trust is.</summary>
    static string GetColorTag(int trust) =>
        trust switch
        {
            <= 4 => "<color=#F5F5F5>",
            <= 9 => "<color=#32CD32>",
            <= 14 => "<color=#00BFFF>",
            <= 19 => "<color=#FF00FF>",
            _ => "<color=#FFA500>",
        };
}
