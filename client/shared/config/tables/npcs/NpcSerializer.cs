using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The people who stand or walk in the city.</summary>
public sealed class NpcSerializer : Serializer<NpcInfo>, ICityStyleFile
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

    public DictionaryEx<int, NpcInfo> GetFormationNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_FORMATIONNPC, cityType);

    public DictionaryEx<int, NpcInfo> GetTranferNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_TRANFERNPC, cityType);

    public DictionaryEx<int, NpcInfo> GetBattleNpc(int cityType) => GetNpcsOfKind(NPCTYPE_BATTLEARENA, cityType);

    DictionaryEx<int, NpcInfo> GetNpcsOfKind(string kind, int cityType)
    {
        var found = new DictionaryEx<int, NpcInfo>();
        foreach (var row in mArrays ?? [])
            if (row.Script == kind && row.CityType == cityType && !found.ContainsKey(row.NpcID))
                found.Add(row.NpcID, row);
        return found;
    }

    // ---------- not in use

    public Dictionary<int, NpcInfo> GetUnLockNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_UNLOCKAREA, cityType);

    public DictionaryEx<int, NpcInfo> GetTrainGeneralNpc(int cityType) => GetNpcsOfKind(NPCTYPE_TRAINGENERAL, cityType);

    /// <summary>
    /// Returns the models of the people in a city, without duplicates. The people of the types FormationNpc and
    /// TranferNpc are left out.
    /// </summary>
    public List<string> GetModels(int cityType) =>
        [
            .. (mArrays ?? [])
                .Where(row =>
                    row.CityType == cityType && row.Script is not (NPCTYPE_FORMATIONNPC or NPCTYPE_TRANFERNPC)
                )
                .Select(row => row.Model)
                .Distinct(),
        ];
}

[MemoryPackable]
public sealed partial class NpcInfo
{
    public int NpcID { get; set; }
    public int CityType { get; set; }
    public bool ImmediatelyCreate { get; set; }
    public string Script { get; set; } = "";
    public int Job { get; set; }
    public string HeadIcon { get; set; } = "";
    public string Name { get; set; } = "";
    public string Model { get; set; } = "";
    public int BronAreaID { get; set; }
    public int BronPointID { get; set; }
    public int TalkID { get; set; }
    public string BronAction { get; set; } = "";
    public GameDefine.Direction BronDirection { get; set; }
    public bool SingleDir { get; set; }
}
