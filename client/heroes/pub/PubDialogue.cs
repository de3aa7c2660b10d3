using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A line of a talk: the other speaker's stands on the left, with his picture.</summary>
public sealed record FakeChatData(string strContent, bool bLeft, string heroIconPath = "");

/// <summary>Writes out what the player and a guest have said to each other, from the server's list of it.</summary>
public sealed class PubDialogue(HeroInfo hero, bool known)
{
    const int Openings = 4, Answers = 4, Farewells = 3, Fields = 9, LeadersNamed = 4;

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
    public static string LargePicture(HeroInfo guest) => guest.ItemType == 0 ? API.UITools.Get2048HeroPath(guest.ID) : Sergeant + guest.ColSoldierType + "_2048";

    /// <summary>The game that a guest waits to play.</summary>
    public static InteractiveTypeInfo? OfferedGame(string strDialog) => strDialog.Split(';', StringSplitOptions.RemoveEmptyEntries).LastOrDefault()?.Split(':') is { Length: >= Fields } last
        && Tolerant.Int(last[3]) == (int)INTERACT_STATE.PUB_INTERACT_STATUS_START ? TopicOf(last[0]) : null;

    public static InteractiveTypeInfo? TopicOf(string type) => API.Serial.GetSerializer<InteractiveTypeSerializer>()?.GetInterActTypeByType(Tolerant.Int(type));

    string Suffix => known ? "_InPack" : "";
    string Name => API.Text.GetNameString(IsSoldier ? hero.ID : "HeroSuit_" + hero.CharacterSuitID);
    bool IsSoldier => hero.ItemType != 0;

    string Who => (known, IsSoldier) switch { (true, true) => "HadSoldier", (true, false) => "HadHero", (false, true) => "NotSoldier", _ => "NotHadHero" };

    public string FavorTitle => API.Text.GetUIString($"UITavern{Who}Favor");
    public string Description => API.Text.GetUIString($"UITavern{Who}Desc") + "\n" + Use;

    /// <summary>What the player has of it, or who of his heroes gains by it.</summary>
    string Use
    {
        get
        {
            if (!IsSoldier) return known ? API.Text.GetUIString("UIRecruit036", HeroManager.Instance.GetHeroUpCardCount(hero.ID)) : "";
            var leaders = API.DataService.Running<HeroSoldierDataService>()?.GetGeneralListBySoldierRealType(HeroSoldierInfoPanel.LineOf(hero.SoldierLvType)) ?? [];
            return leaders.Count == 0 ? API.Text.GetUIString("UIRecruit045")
                : API.Text.GetUIString("UIRecruit047") + ": " + string.Join(", ", leaders.Take(LeadersNamed).Select(static leader => HeroManager.Instance.GetEvoCardName(leader.strID))) + (leaders.Count > LeadersNamed ? " …" : "");
        }
    }

    FakeChatData Player(string text) => new(text, false);
    FakeChatData Guest(string text) => new(text, true, picture);

    public List<FakeChatData> ParseDialog(string strDialog)
    {
        var said = PubInterChatRandomRecode.LoadPubChatFile(hero.ID);
        var opening = said.Opening(Openings);
        List<FakeChatData> lines = [Player(API.Text.GetUIString($"InterActBeginPlayer_{opening:00}")), Guest(API.Text.GetUIString($"InterActBeginNPC_{opening:00}"))];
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
                    lines.AddRange([Player(API.Text.GetUIString(stake.Desc + Suffix)), Guest(EndOf(stake, Tolerant.Int(part[8])))]);
                continue;
            }
            var answer = API.Text.GetUIString((topic.Desc + Suffix).Replace("_Desc", "H1_Desc"), ColorOf(favor), Name, FavorTitle, favor);
            if (count > 0 && gifts.TryGetValue(gift, out var key)) answer += "\n" + API.Text.GetUIString(key, count, API.Text.GetNameString(gift));
            lines.Add(Guest(answer));
        }
        said.SavePubChatFile();
        return lines;
    }

    /// <summary>What is said of the money that came back.</summary>
    string EndOf(InteractiveTypeInfo stake, int won)
    {
        var end = stake.SubInteractList.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(TopicOf).OfType<InteractiveTypeInfo>()
            .FirstOrDefault(possible => Tolerant.Int(possible.RewardMoney.Split(':').ElementAtOrDefault(1)) >= won);
        return end is null ? "" : API.Text.GetUIString(end.Desc + Suffix) + (won > 0 ? "\n+ " + API.Tools.CurrencyToString((ulong)won) : "");
    }

    /// <summary>What the guest says when he goes, and what is left for the player to say.</summary>
    public (FakeChatData Guest, string Player) Goodbye(int favor, CARD_MISS_TYPE outcome)
    {
        PubInterChatRandomRecode.DeletePubChatFile(hero.ID);
        if (outcome == CARD_MISS_TYPE.OBTAIN && IsSoldier) return (Guest(API.Text.GetUIString("InterChatObtain_Manual")), API.Text.GetUIString("InterChatObtain_Thanks"));
        if (outcome == CARD_MISS_TYPE.OBTAIN)
        {
            var said = hero.CharacterSuitID % Farewells;
            return (Guest(API.Text.GetUIString($"InterChatObtain_{said + 1:00}")), API.Text.GetUIString("UIRecruit035", Name));
        }
        var kind = (known, IsSoldier) switch { (true, true) => "_04", (true, false) => "_02", (false, true) => "_03", _ => "_01" };
        return (Guest(API.Text.GetUIString("InterChatNPCEscape" + kind, Name, FavorTitle, favor)), API.Text.GetUIString("InterChatPlayerEscape" + kind));
    }

    static string ColorOf(int favor) => favor switch
    {
        <= 4 => "<color=#F5F5F5>", <= 9 => "<color=#32CD32>", <= 14 => "<color=#00BFFF>", <= 19 => "<color=#FF00FF>", _ => "<color=#FFA500>",
    };
}
