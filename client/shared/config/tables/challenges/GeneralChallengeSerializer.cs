using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stages of the hero challenge, with the army that players fight in each.</summary>
public sealed class GeneralChallengeSerializer : Serializer<GeneralChallengeInfo>, ITableFile
{
    public static string FileName => "GeneralChallenge";

    Dictionary<int, GeneralChallengeInfo>? byRoundID;

    /// <summary>Returns a stage of the hero challenge by its number, from 1.</summary>
    public GeneralChallengeInfo? GetGeneralChallengeInfo(int ArmyIndex) =>
        mArrays.Find(ref byRoundID, ArmyIndex, static row => row.RoundID);

    // ---------- not in use

    /// <summary>Not in use: the number of stages.</summary>
    public int Count => mArrays?.Length ?? 0;
}

/// <summary>A stage of the hero challenge.</summary>
[MemoryPackable]
public sealed partial class GeneralChallengeInfo : IStageInfo
{
    /// <summary>The number of the stage, from 1.</summary>
    public int RoundID { get; set; }

    /// <summary>The army that players fight, as an id in the table npc_army_conf.</summary>
    public int NpcID { get; set; }

    /// <summary>The terrain of the battle, as a type in the table BattleTerrainType.</summary>
    public int Terrian { get; set; }

    /// <summary>The text key of what players read about the stage.</summary>
    public string ShowMessage { get; set; } = "";

    /// <summary>The reward for the stage, as an id in the table Reward.</summary>
    public string Reward { get; set; } = "";
}
