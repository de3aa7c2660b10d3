using Common;
using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A line of a talk: the other speaker's stands on the left, with his picture.</summary>
/// <param name="Asks">He wants yes or no, and this is what they spoke of; else 0.</param>
public sealed record FakeChatData(string strContent, bool bLeft, string heroIconPath = "", int Asks = 0);

/// <summary>Writes out what the player and a guest have said to each other, from the server's list of it.</summary>
/// <param name="known">The player has had him, or his manual, and they talk like old friends.</param>
public sealed class PubDialogue(HeroInfo hero, bool known)
{
    const int Openings = 4, Answers = 4, Reactions = 3, Stories = 3, Farewells = 3, Fields = 9;

    static readonly Dictionary<string, string> gifts = new()
    {
        ["Exp1001"] = "InterChatGift_01", ["Exp1002"] = "InterChatGift_02", ["Exp1003"] = "InterChatGift_03", ["Skill1001"] = "InterChatGift_03",
        ["Exp1004"] = "InterChatGift_04", ["Skill1002"] = "InterChatGift_04", ["Exp1005"] = "InterChatGift_05", ["Skill1003"] = "InterChatGift_05",
    };

    const string Sergeant = "Sergeant";

    readonly string picture = Picture(hero);

    /// <summary>What a player says to an open offer.</summary>
    public enum INTERACT_STATE { PUB_INTERACT_STATUS_NONE = 0, PUB_INTERACT_STATUS_START = 1, PUB_INTERACT_STATUS_ACCEPT = 2, PUB_INTERACT_STATUS_REFUSE = 3 }

    /// <summary>Soldiers are taught by somebody who was one of them.</summary>
    public static string Picture(HeroInfo guest) => guest.ItemType == 0 ? API.UITools.GetHeroPath(guest.ID) : Sergeant + guest.ColSoldierType;
    /// <summary>What is heard when the player turns to him.</summary>
    public static void Hail(HeroInfo guest) => API.Sound.PlayUIAudio(guest.ItemType == 0 ? "UI_Taven_HeroClick" : "UI_Taven_SoliderClick");
    /// <summary>Whoever sits there to teach soldiers is no hero.</summary>
    public static string NameOf(HeroInfo guest) =>
        guest.ItemType == 0 ? HeroManager.Instance.GetEvoCardName(guest.ID) : API.Text.GetUIString("PubSergeant", API.Text.GetNameString(guest.ID));
    public static string LargePicture(HeroInfo guest) =>
        guest.ItemType == 0 ? API.UITools.Get2048HeroPath(guest.ID) : Sergeant + guest.ColSoldierType + "_2048";

    /// <summary>What a guest waits for: a game, or yes or no to a favour.</summary>
    public static InteractiveTypeInfo? Offered(string strDialog) =>
        strDialog.Split(';', StringSplitOptions.RemoveEmptyEntries).LastOrDefault()?.Split(':') is { Length: >= Fields } last
        && Tolerant.Int(last[3]) == (int)INTERACT_STATE.PUB_INTERACT_STATUS_START ? TopicOf(last[0]) : null;

    public static InteractiveTypeInfo? TopicOf(string type) => API.Serial.GetSerializer<InteractiveTypeSerializer>()?.GetInterActTypeByType(Tolerant.Int(type));

    /// <summary>How many more exchanges he stays for.</summary>
    public static int TriesLeft(string strDialog) => PubRules.Tries - strDialog.Split(';', StringSplitOptions.RemoveEmptyEntries).Count(static entry =>
        entry.Split(':') is { Length: >= Fields } part
            && (INTERACT_STATE)Tolerant.Int(part[3]) is INTERACT_STATE.PUB_INTERACT_STATUS_NONE or INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT);

    /// <summary>He serves the player when they begin to talk, maybe as what he has become. Who has left comes back as a hero.</summary>
    public bool Serves { get; } = hero.ItemType != 0 ? known : API.DataService.Running<GeneralInfoService>()?.HasGenOrOrEvoByID(hero.ID, out _,
        bincludeThisHero: true, bincludeEvoHero: true, bincludeUnevoHero: false, bTurnCardTohero: false) == true;

    string Suffix => known ? "_InPack" : "";
    string Name => API.Text.GetNameString(IsSoldier ? hero.ID : "HeroSuit_" + hero.CharacterSuitID);
    bool IsSoldier => hero.ItemType != 0;

    string Who => (Serves, IsSoldier) switch { (true, true) => "HadSoldier", (true, false) => "HadHero", (false, true) => "NotSoldier", _ => "NotHadHero" };

    /// <summary>What the player has won once the guest likes him enough.</summary>
    public string Prize => API.Text.GetUIString(IsSoldier ? "PubGain_Manual" : Serves ? "PubGain_Star" : "PubGain_Joins");

    public string FavorTitle => API.Text.GetUIString($"UITavern{Who}Favor");
    public string Description => API.Text.GetUIString($"UITavern{Who}Desc") + (IsSoldier ? "\n" + Use(hero.ID) : "");

    /// <summary>The player's heroes who gain by what a sergeant teaches.</summary>
    public List<General> Leaders => !IsSoldier ? []
        : API.DataService.Running<HeroSoldierDataService>()?.GetGeneralListBySoldierRealType(HeroSoldierInfoPanel.LineOf(hero.SoldierLvType)) ?? [];

    /// <summary>Whether any of the player's heroes could use it.</summary>
    static string Use(string manual) =>
        API.Text.GetUIString(API.DataService.Running<GeneralInfoService>()?.GernalsHasSoldierType(manual) == true ? "UIRecruit046" : "UIRecruit045");

    /// <summary>How many manuals of the sergeant the player has, or banners of a hero whom he knows.</summary>
    public string Cards => IsSoldier ? API.Text.GetUIString("UIRecruit036", API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(hero.ID) ?? 0)
        : Serves ? API.Text.GetUIString("UIRecruit036", HeroManager.Instance.GetHeroUpCardCount(hero.ID)) : "";

    FakeChatData Player(string text) => new(text, false);
    FakeChatData Guest(string text) => new(text, true, picture);

    public List<FakeChatData> ParseDialog(string strDialog)
    {
        var said = PubInterChatRandomRecode.LoadPubChatFile(hero.ID);
        var opening = said.Opening(Openings);
        List<FakeChatData> lines = [Player(API.Text.GetUIString($"InterActBeginPlayer_{opening:00}")),
            Guest(API.Text.GetUIString($"InterActBeginNPC_{opening:00}"))];
        var (told, treated) = (0, 0);
        foreach (var (place, entry) in strDialog.Split(';', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            var part = entry.Split(':');
            if (part.Length < Fields || TopicOf(part[0]) is not { } topic) continue;
            var (favor, gift, count) = (Tolerant.Int(part[4]), part[5], Tolerant.Int(part[6]));
            lines.Add(Player(API.Text.GetUIString(topic.Desc + Suffix)));
            if (topic.InterActOpType == (int)INTERACT_OPTYPE.INTERACT_MONEY_FOR_MONEY)
            {
                lines.Add(Guest(API.Text.GetUIString($"InterChatCapital_{said.Way(place, Answers):00}")));
                if ((INTERACT_STATE)Tolerant.Int(part[3]) == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT && TopicOf(part[1]) is { } stake)
                    lines.AddRange([Player(API.Text.GetUIString(stake.Desc + Suffix)),
                        Guest(EndOf(stake, Tolerant.Int(part[8])) + (favor > 0 ? "\n" + Liking(favor) : ""))]);
                continue;
            }
            if (topic.InterActOpType == (int)INTERACT_OPTYPE.INTERACT_TASK_FOR_FAVOR)
            {
                lines.AddRange(Favour(topic, Tolerant.Int(part[2]), (INTERACT_STATE)Tolerant.Int(part[3]), said.Way(place, Reactions)));
                continue;
            }
            if (topic.InteractiveType == PubRules.Greet) told++;
            if (topic.InteractiveType is PubRules.Ale or PubRules.Feast) treated++;
            var answer = Own(topic, (opening + told) % Stories + 1, (treated + Stories - 1) % Stories + 1) is { } own
                ? own + "\n" + Liking(favor)
                : API.Text.GetUIString((topic.Desc + Suffix).Replace("_Desc", "H1_Desc"), ColorOf(favor), Name, FavorTitle, favor);
            if (count > 0 && gifts.TryGetValue(gift, out var key)) answer += "\n" + API.Text.GetUIString(key, count, API.Text.GetNameString(gift));
            lines.Add(Guest(answer));
        }
        said.SavePubChatFile();
        return lines;
    }

    /// <summary>Each hero has words of his own. Sergeants share theirs.</summary>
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

    /// <summary>He says what he needs, and what he thinks of the answer.</summary>
    IEnumerable<FakeChatData> Favour(InteractiveTypeInfo topic, int task, INTERACT_STATE state, int way)
    {
        var known = API.DataService.Running<TaskDataService>()?.QueryTask(task);
        var total = known?.TotalProgress ?? API.DataService.Running<TaskDataService>()?.GetTaskMainInfo(task)?.TotalCount.ToString() ?? "";
        // A promise that is kept leaves the notice board.
        var done = known?.CurrentProgress ?? (state == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT ? total : "0");
        var wish = API.Text.GetUIString($"InterChatTask_{way:00}") + "\n" + API.Text.GetUIString($"PubTask_{task}")
            + (state == INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE ? "" : API.Text.GetUIString("PubTaskProgress", done, total));
        yield return Guest(wish) with { Asks = state == INTERACT_STATE.PUB_INTERACT_STATUS_START ? topic.InteractiveType : 0 };
        // The texts are named by what the guest does, not by what the player said.
        if (state == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT) yield return Guest(API.Text.GetUIString($"PubTaskRefuse{way:00}"));
        if (state == INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE) yield return Guest(API.Text.GetUIString($"PubTaskAccept{way:00}"));
    }

    /// <summary>The ends that a game for this stake may have.</summary>
    static IEnumerable<InteractiveTypeInfo> EndsOf(InteractiveTypeInfo stake) =>
        stake.SubInteractList.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(TopicOf).OfType<InteractiveTypeInfo>();

    static int PrizeOf(InteractiveTypeInfo end) => Tolerant.Int(end.RewardMoney.Split(':').ElementAtOrDefault(1));

    public static int BestPrize(InteractiveTypeInfo stake) => EndsOf(stake).Select(PrizeOf).DefaultIfEmpty().Max();

    /// <summary>What is said of the money that came back.</summary>
    string EndOf(InteractiveTypeInfo stake, int won)
    {
        var end = EndsOf(stake).FirstOrDefault(possible => PrizeOf(possible) >= won);
        return end is null ? "" : API.Text.GetUIString(end.Desc + Suffix) + (won > 0 ? "\n+ " + Wording.Amount(won) : "");
    }

    /// <summary>What the guest says when he goes, and what is left for the player to say.</summary>
    public (FakeChatData Guest, string Player) Goodbye(int favor, CARD_MISS_TYPE outcome)
    {
        PubInterChatRandomRecode.DeletePubChatFile(hero.ID);
        if (outcome == CARD_MISS_TYPE.OBTAIN && IsSoldier)
            return (Guest(API.Text.GetUIString("InterChatObtain_Manual")), API.Text.GetUIString("InterChatObtain_Thanks"));
        if (outcome == CARD_MISS_TYPE.OBTAIN)
        {
            var said = hero.CharacterSuitID % Farewells;
            return (Guest(API.Text.GetUIString($"InterChatObtain_{said + 1:00}")), API.Text.GetUIString(Serves ? "PubObtain_Known" : "UIRecruit035", Name));
        }
        var kind = (known, IsSoldier) switch { (true, true) => "_04", (true, false) => "_02", (false, true) => "_03", _ => "_01" };
        return (Guest(API.Text.GetUIString("InterChatNPCEscape" + kind, Name, FavorTitle, favor)), API.Text.GetUIString("InterChatPlayerEscape" + kind));
    }

    /// <summary>What he thinks of the player by now.</summary>
    string Liking(int favor) => API.Text.GetUIString("InterActSpecialFavor_Desc", ColorOf(favor), FavorTitle, favor);

    static string ColorOf(int favor) => favor switch
    {
        <= 4 => "<color=#F5F5F5>", <= 9 => "<color=#32CD32>", <= 14 => "<color=#00BFFF>", <= 19 => "<color=#FF00FF>", _ => "<color=#FFA500>",
    };
}
