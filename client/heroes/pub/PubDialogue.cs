using Common;
using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A line of a conversation. Those of the other speaker are on the left, with a portrait.</summary>
/// <param name="Asks">The topic, if the speaker is waiting for a yes or no; otherwise 0.</param>
public sealed record FakeChatData(string strContent, bool bLeft, string heroIconPath = "", int Asks = 0);

/// <summary>The conversation between the player and a guest, created from the list that the server sends.</summary>
/// <param name="known">Whether the player has ever had this hero or manual. If so, they talk like old friends.</param>
public sealed class PubDialogue(HeroInfo hero, bool known)
{
    const int Openings = 4;
    const int Answers = 4;
    const int Reactions = 3;
    const int Stories = 3;
    const int Farewells = 3;
    const int Fields = 9;

    static readonly Dictionary<string, string> gifts = new()
    {
        ["Exp1001"] = "InterChatGift_01",
        ["Exp1002"] = "InterChatGift_02",
        ["Exp1003"] = "InterChatGift_03",
        ["Skill1001"] = "InterChatGift_03",
        ["Exp1004"] = "InterChatGift_04",
        ["Skill1002"] = "InterChatGift_04",
        ["Exp1005"] = "InterChatGift_05",
        ["Skill1003"] = "InterChatGift_05",
    };

    const string Sergeant = "Sergeant";

    readonly string picture = Picture(hero);

    /// <summary>
    /// Returns the guest's portrait. Manuals for soldiers are taught by a sergeant of that soldier type.
    /// </summary>
    public static string Picture(HeroInfo guest) =>
        guest.ItemType == 0 ? API.UITools.GetHeroPath(guest.ID) : Sergeant + guest.ColSoldierType;

    /// <summary>Plays the sound for a tap on the guest.</summary>
    public static void Hail(HeroInfo guest) =>
        API.Sound.PlayUIAudio(guest.ItemType == 0 ? "UI_Taven_HeroClick" : "UI_Taven_SoliderClick");

    /// <summary>
    /// Returns the guest's name. Sergeants, who teach soldiers, aren't heroes and have no name of their own.
    /// </summary>
    public static string NameOf(HeroInfo guest) =>
        guest.ItemType == 0
            ? HeroManager.Instance.GetEvoCardName(guest.ID)
            : API.Text.GetUIString("PubSergeant", API.Text.GetNameString(guest.ID));

    public static string LargePicture(HeroInfo guest) =>
        guest.ItemType == 0 ? API.UITools.Get2048HeroPath(guest.ID) : Sergeant + guest.ColSoldierType + "_2048";

    /// <summary>
    /// Returns what the guest is waiting for: a game, or an answer to a request for a favour. Null for neither.
    /// </summary>
    public static InteractiveTypeInfo? Offered(string strDialog) =>
        strDialog.Split(';', StringSplitOptions.RemoveEmptyEntries).LastOrDefault()?.Split(':')
            is { Length: >= Fields } last
        && Tolerant.Int(last[3]) == (int)INTERACT_STATE.PUB_INTERACT_STATUS_START
            ? TopicOf(last[0])
            : null;

    public static InteractiveTypeInfo? TopicOf(string type) =>
        Tables.Get<InteractiveTypeSerializer>()?.GetInterActTypeByType(Tolerant.Int(type));

    /// <summary>Returns how many more exchanges the guest stays for.</summary>
    public static int TriesLeft(string strDialog) =>
        PubRules.Tries
        - strDialog
            .Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Count(static entry =>
                entry.Split(':') is { Length: >= Fields } part
                && (INTERACT_STATE)Tolerant.Int(part[3])
                    is INTERACT_STATE.PUB_INTERACT_STATUS_NONE
                        or INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT
            );

    /// <summary>
    /// Whether the player has this hero, maybe in a later form, when the conversation begins. A hero who has left the
    /// player can join again.
    /// </summary>
    public bool IsOwned { get; } =
        hero.ItemType != 0
            ? known
            : API.DataService.Running<GeneralInfoService>()
                ?.HasGenOrOrEvoByID(
                    hero.ID,
                    out _,
                    bincludeThisHero: true,
                    bincludeEvoHero: true,
                    bincludeUnevoHero: false,
                    bTurnCardTohero: false
                ) == true;

    string Suffix => known ? "_InPack" : "";
    string Name => API.Text.GetNameString(IsSoldier ? hero.ID : "HeroSuit_" + hero.CharacterSuitID);
    bool IsSoldier => hero.ItemType != 0;

    string Who =>
        (IsOwned, IsSoldier) switch
        {
            (true, true) => "HadSoldier",
            (true, false) => "HadHero",
            (false, true) => "NotSoldier",
            _ => "NotHadHero",
        };

    /// <summary>Text for what the player gets once the guest likes them enough.</summary>
    public string Prize =>
        API.Text.GetUIString(
            IsSoldier ? "PubGain_Manual"
            : IsOwned ? "PubGain_Star"
            : "PubGain_Joins"
        );

    public string FavorTitle => API.Text.GetUIString($"UITavern{Who}Favor");
    public string Description => API.Text.GetUIString($"UITavern{Who}Desc") + (IsSoldier ? "\n" + Use(hero.ID) : "");

    /// <summary>The player's heroes who could use what a sergeant teaches.</summary>
    public List<General> Leaders =>
        !IsSoldier
            ? []
            : API.DataService.Running<HeroSoldierDataService>()
                ?.GetGeneralListBySoldierRealType(HeroSoldierInfoPanel.LineOf(hero.SoldierLvType))
                ?? [];

    /// <summary>Returns a text that says whether any of the player's heroes could use the manual.</summary>
    static string Use(string manual) =>
        API.Text.GetUIString(
            API.DataService.Running<GeneralInfoService>()?.GernalsHasSoldierType(manual) == true
                ? "UIRecruit046"
                : "UIRecruit045"
        );

    /// <summary>
    /// Text with the number of cards that the player has: the sergeant's manuals, or star cards of a hero that they
    /// already have.
    /// </summary>
    public string Cards =>
        IsSoldier
            ? API.Text.GetUIString(
                "UIRecruit036",
                API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(hero.ID) ?? 0
            )
        : IsOwned ? API.Text.GetUIString("UIRecruit036", HeroManager.Instance.GetHeroUpCardCount(hero.ID))
        : "";

    FakeChatData Player(string text) => new(text, false);

    FakeChatData Guest(string text) => new(text, true, picture);

    public List<FakeChatData> ParseDialog(string strDialog)
    {
        var said = PubInterChatRandomRecode.LoadPubChatFile(hero.ID);
        var opening = said.Opening(Openings);
        List<FakeChatData> lines =
        [
            Player(API.Text.GetUIString($"InterActBeginPlayer_{opening:00}")),
            Guest(API.Text.GetUIString($"InterActBeginNPC_{opening:00}")),
        ];
        var told = 0;
        var treated = 0;
        foreach (var (place, entry) in strDialog.Split(';', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            var part = entry.Split(':');
            if (part.Length < Fields || TopicOf(part[0]) is not { } topic)
                continue;
            var favor = Tolerant.Int(part[4]);
            var gift = part[5];
            var count = Tolerant.Int(part[6]);
            lines.Add(Player(API.Text.GetUIString(topic.Desc + Suffix)));
            if (topic.InterActOpType == (int)INTERACT_OPTYPE.INTERACT_MONEY_FOR_MONEY)
            {
                lines.Add(Guest(API.Text.GetUIString($"InterChatCapital_{said.Way(place, Answers):00}")));
                if (
                    (INTERACT_STATE)Tolerant.Int(part[3]) == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT
                    && TopicOf(part[1]) is { } stake
                )
                    lines.AddRange([
                        Player(API.Text.GetUIString(stake.Desc + Suffix)),
                        Guest(DescribeOutcome(stake, Tolerant.Int(part[8])) + (favor > 0 ? "\n" + Liking(favor) : "")),
                    ]);
                continue;
            }
            if (topic.InterActOpType == (int)INTERACT_OPTYPE.INTERACT_TASK_FOR_FAVOR)
            {
                lines.AddRange(
                    Favour(
                        topic,
                        Tolerant.Int(part[2]),
                        (INTERACT_STATE)Tolerant.Int(part[3]),
                        said.Way(place, Reactions)
                    )
                );
                continue;
            }
            if (topic.InteractiveType == PubRules.Greet)
                told++;
            if (topic.InteractiveType is PubRules.Ale or PubRules.Feast)
                treated++;
            var answer = Own(topic, (opening + told) % Stories + 1, (treated + Stories - 1) % Stories + 1) is { } own
                ? own + "\n" + Liking(favor)
                : API.Text.GetUIString(
                    (topic.Desc + Suffix).Replace("_Desc", "H1_Desc"),
                    ColorOf(favor),
                    Name,
                    FavorTitle,
                    favor
                );
            if (count > 0 && gifts.TryGetValue(gift, out var key))
                answer += "\n" + API.Text.GetUIString(key, count, API.Text.GetNameString(gift));
            lines.Add(Guest(answer));
        }
        said.SavePubChatFile();
        return lines;
    }

    /// <summary>Returns the hero's own words, or null if there are none. Sergeants share theirs.</summary>
    string? Own(InteractiveTypeInfo topic, int story, int thanks)
    {
        var kind = topic.InteractiveType switch
        {
            PubRules.Greet => "Talk" + story,
            PubRules.Ale or PubRules.Feast => "Treat" + thanks,
            PubRules.Blade or PubRules.Debt => "Gift",
            _ => null,
        };
        var key = $"{hero.ID}_{kind}";
        return kind is not null && API.Text.GetUIString(key) is var text && text != key ? text : null;
    }

    /// <summary>Returns the guest's request for a favour, and the reaction to the player's answer.</summary>
    IEnumerable<FakeChatData> Favour(InteractiveTypeInfo topic, int task, INTERACT_STATE state, int way)
    {
        var known = API.DataService.Running<TaskDataService>()?.QueryTask(task);
        var total = known?.TotalProgress
            ?? API.DataService.Running<TaskDataService>()?.GetTaskMainInfo(task)?.TotalCount.ToString()
            ?? "";
        // A finished task is no longer in the task list. If the player had accepted it, show it as done.
        var done = known?.CurrentProgress ?? (state == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT ? total : "0");
        var wish =
            API.Text.GetUIString($"InterChatTask_{way:00}")
            + "\n"
            + API.Text.GetUIString($"PubTask_{task}")
            + (
                state == INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE
                    ? ""
                    : API.Text.GetUIString("PubTaskProgress", done, total)
            );
        yield return Guest(wish) with
        {
            Asks = state == INTERACT_STATE.PUB_INTERACT_STATUS_START ? topic.InteractiveType : 0,
        };
        // The names of these texts are about the guest, not about the player's answer, and therefore look swapped.
        if (state == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT)
            yield return Guest(API.Text.GetUIString($"PubTaskRefuse{way:00}"));
        if (state == INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE)
            yield return Guest(API.Text.GetUIString($"PubTaskAccept{way:00}"));
    }

    /// <summary>Returns the possible results of a game with this stake.</summary>
    static IEnumerable<InteractiveTypeInfo> GetOutcomes(InteractiveTypeInfo stake) =>
        stake
            .SubInteractList.Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(TopicOf)
            .OfType<InteractiveTypeInfo>();

    static int PrizeOf(InteractiveTypeInfo end) => Tolerant.Int(end.RewardMoney.Split(':').ElementAtOrDefault(1));

    public static int BestPrize(InteractiveTypeInfo stake) => GetOutcomes(stake).Select(PrizeOf).DefaultIfEmpty().Max();

    /// <summary>Returns the text about the money that the player has got back.</summary>
    string DescribeOutcome(InteractiveTypeInfo stake, int won)
    {
        var end = GetOutcomes(stake).FirstOrDefault(possible => PrizeOf(possible) >= won);
        return end is null
            ? ""
            : API.Text.GetUIString(end.Desc + Suffix) + (won > 0 ? "\n+ " + Wording.Amount(won) : "");
    }

    /// <summary>Returns the guest's farewell, and the last thing that the player can say.</summary>
    public (FakeChatData Guest, string Player) Goodbye(int favor, CARD_MISS_TYPE outcome)
    {
        PubInterChatRandomRecode.DeletePubChatFile(hero.ID);
        if (outcome == CARD_MISS_TYPE.OBTAIN && IsSoldier)
            return (
                Guest(API.Text.GetUIString("InterChatObtain_Manual")),
                API.Text.GetUIString("InterChatObtain_Thanks")
            );
        if (outcome == CARD_MISS_TYPE.OBTAIN)
        {
            var said = hero.CharacterSuitID % Farewells;
            return (
                Guest(API.Text.GetUIString($"InterChatObtain_{said + 1:00}")),
                API.Text.GetUIString(IsOwned ? "PubObtain_Known" : "UIRecruit035", Name)
            );
        }
        var kind = (known, IsSoldier) switch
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

    /// <summary>Returns a text that says how much the guest likes the player.</summary>
    string Liking(int favor) => API.Text.GetUIString("InterActSpecialFavor_Desc", ColorOf(favor), FavorTitle, favor);

    static string ColorOf(int favor) =>
        favor switch
        {
            <= 4 => "<color=#F5F5F5>",
            <= 9 => "<color=#32CD32>",
            <= 14 => "<color=#00BFFF>",
            <= 19 => "<color=#FF00FF>",
            _ => "<color=#FFA500>",
        };
}
