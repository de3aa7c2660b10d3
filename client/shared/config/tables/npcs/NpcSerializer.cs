using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The people in the city, and the places for armies in its yard.</summary>
public sealed partial class NpcSerializer : Serializer<NpcInfo>, ICityStyleFile
{
    public static string FileName => "Npc";

    public const string NPCTYPE_TASKNPC = "TaskNpc";
    public const string NPCTYPE_UNLOCKAREA = "UNLockAreaNpc";
    public const string NPCTYPE_CHALLENGENPC = "ChallengeNpc";
    public const string NPCTYPE_FORMATIONNPC = "FormationNpc";
    public const string NPCTYPE_TRANFERNPC = "TranferNpc";
    public const string NPCTYPE_COMMONNPC = "CommonNpc";
    public const string NPCTYPE_BATTLEARENA = "BattleArenaNpc";
    public const string NPCTYPE_TRAINGENERAL = "TrainGeneralNpc";
    public const string NPCTYPE_BUILDNPC = "BuildNpc";
    Dictionary<int, NpcInfo>? byNpcID;

    public NpcInfo? GetNpcInfo(int NpcID)
    {
        var info = mArrays.Find(ref byNpcID, NpcID, static row => row.NpcID);
        if (info == null)
            LogHelper.LogWarning("Can't Get NpcInfo NpcID=", NpcID, "in npc.xml");
        return info;
    }

    public Dictionary<int, NpcInfo> GetTaskNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_TASKNPC, cityType);

    public Dictionary<int, NpcInfo> GetCommonNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_COMMONNPC, cityType);

    /// <summary>Returns the places in the city's yard for its own armies.</summary>
    /// <param name="cityType">0 for main cities, 1 for others.</param>
    public DictionaryEx<int, NpcInfo> GetFormationNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_FORMATIONNPC, cityType);

    /// <summary>Returns the places in the city's yard for guest armies.</summary>
    /// <param name="cityType">0 for main cities, 1 for others.</param>
    public DictionaryEx<int, NpcInfo> GetTranferNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_TRANFERNPC, cityType);

    /// <summary>Returns the people in the city who belong to the arena.</summary>
    /// <param name="cityType">0 for main cities, 1 for others.</param>
    public DictionaryEx<int, NpcInfo> GetBattleNpc(int cityType) => GetNpcsOfKind(NPCTYPE_BATTLEARENA, cityType);

    DictionaryEx<int, NpcInfo> GetNpcsOfKind(string kind, int cityType)
    {
        var found = new DictionaryEx<int, NpcInfo>();
        foreach (var row in mArrays ?? [])
            if (row.Script == kind && row.CityType == cityType && !found.ContainsKey(row.NpcID))
                found.Add(row.NpcID, row);
        return found;
    }
}

/// <summary>A person in the city, or a place for an army in its yard.</summary>
[MemoryPackable]
public sealed partial class NpcInfo
{
    public int NpcID { get; set; }

    /// <summary>0 for people in the main city, 1 for those in other cities.</summary>
    public int CityType { get; set; }

    /// <summary>Whether the person is there from the beginning. Others are created when they are needed.</summary>
    public bool ImmediatelyCreate { get; set; }

    /// <summary>The role of the person in the city, such as "TaskNpc".</summary>
    public string Script { get; set; } = "";

    /// <summary>The person's job. It decides which daily affairs they have for the player.</summary>
    public int Job { get; set; }

    /// <summary>Not in use: the hero whose portrait the person has.</summary>
    public string HeadIcon { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The name of the person's model.</summary>
    public string Model { get; set; } = "";

    /// <summary>The area of the city in which the person appears.</summary>
    public int BronAreaID { get; set; }

    /// <summary>The point of the area at which the person appears.</summary>
    public int BronPointID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int TalkID { get; set; }

    /// <summary>The animation that the person begins with.</summary>
    public string BronAction { get; set; } = "";

    /// <summary>The direction that the person faces at first.</summary>
    public GameDefine.Direction BronDirection { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public bool SingleDir { get; set; }
}
