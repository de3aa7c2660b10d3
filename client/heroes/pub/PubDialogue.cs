using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A line of a talk: the other speaker's stands on the left, with his picture.</summary>
public sealed record FakeChatData(string strContent, bool bLeft, string heroIconPath = "");

/// <summary>Writes out what the player and a guest have said to each other, from the server's list of it.</summary>
public sealed class PubDialogue(HeroInfo hero, bool known)
{
    const int Openings = 4, Farewells = 3, Fields = 9;

    static readonly Dictionary<string, string> gifts = new()
    {
        ["Exp1001"] = "InterChatGift_01", ["Exp1002"] = "InterChatGift_02", ["Exp1003"] = "InterChatGift_03", ["Skill1001"] = "InterChatGift_03",
        ["Exp1004"] = "InterChatGift_04", ["Skill1002"] = "InterChatGift_04", ["Exp1005"] = "InterChatGift_05", ["Skill1003"] = "InterChatGift_05",
    };

    readonly string picture = API.UITools.GetHeroPath(hero.ID);

    string Suffix => known ? "_InPack" : "";
    string Name => API.Text.GetNameString("HeroSuit_" + hero.CharacterSuitID);
    bool IsSoldier => hero.ItemType != 0;

    string Who => (known, IsSoldier) switch { (true, true) => "HadSoldier", (true, false) => "HadHero", (false, true) => "NotSoldier", _ => "NotHadHero" };

    public string FavorTitle => API.Text.GetUIString($"UITavern{Who}Favor");
    public string Description => API.Text.GetUIString($"UITavern{Who}Desc");

    FakeChatData Player(string text) => new(text, false);
    FakeChatData Guest(string text) => new(text, true, picture);

    /// <summary>The same guest always begins alike.</summary>
    public List<FakeChatData> ParseDialog(string strDialog)
    {
        var opening = hero.CharacterSuitID % Openings + 1;
        List<FakeChatData> lines = [Player(API.Text.GetUIString($"InterActBeginPlayer_{opening:00}")), Guest(API.Text.GetUIString($"InterActBeginNPC_{opening:00}"))];
        foreach (var entry in strDialog.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            var part = entry.Split(':');
            if (part.Length < Fields || API.Serial.GetSerializer<InteractiveTypeSerializer>()?.GetInterActTypeByType(Tolerant.Int(part[0])) is not { } topic) continue;
            var (favor, gift, count) = (Tolerant.Int(part[4]), part[5], Tolerant.Int(part[6]));
            lines.Add(Player(API.Text.GetUIString(topic.Desc + Suffix)));
            var answer = API.Text.GetUIString((topic.Desc + Suffix).Replace("_Desc", "H1_Desc"), ColorOf(favor), Name, FavorTitle, favor);
            if (count > 0 && gifts.TryGetValue(gift, out var key)) answer += "\n" + API.Text.GetUIString(key, count, API.Text.GetNameString(gift));
            lines.Add(Guest(answer));
        }
        return lines;
    }

    /// <summary>What the guest says when he goes, and what is left for the player to say.</summary>
    public (FakeChatData Guest, string Player) Goodbye(int favor, CARD_MISS_TYPE outcome)
    {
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
