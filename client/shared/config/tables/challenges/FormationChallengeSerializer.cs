using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stages of the older formation challenge, with the army that players fight in each.</summary>
public sealed class FormationChallengeSerializer : Serializer<FormationChallengeInfo>, ITableFile
{
    public static string FileName => "FormationChallenge";

    Dictionary<int, FormationChallengeInfo>? byArmyIndex;

    public FormationChallengeInfo? GetFormationChallengeInfo(int ArmyIndex) =>
        mArrays.Find(ref byArmyIndex, ArmyIndex, static row => row.ArmyIndex);
}

/// <summary>A stage of the older formation challenge, which has one army per stage.</summary>
[MemoryPackable]
public sealed partial class FormationChallengeInfo : IStageInfo
{
    /// <summary>Not in use. The group of five stages to which this stage belongs.</summary>
    public int DifficultID { get; set; }

    /// <summary>The number of the stage, from 1.</summary>
    public int ArmyIndex { get; set; }

    /// <summary>The terrain of the battle, as a type in the table BattleTerrainType.</summary>
    public int Terrian { get; set; }

    /// <summary>The army that players fight, as an id in the table npc_army_conf.</summary>
    public int NpcID { get; set; }

    /// <summary>The text key of what players read about the stage.</summary>
    public string ShowMessage { get; set; } = "";

    /// <summary>The reward for the stage, as an id in the table Reward.</summary>
    public string Reward { get; set; } = "";
}
