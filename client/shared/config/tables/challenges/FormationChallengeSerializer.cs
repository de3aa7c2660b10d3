using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stages of the formation challenge, with the army that players fight in each.</summary>
public sealed class FormationChallengeSerializer : Serializer<FormationChallengeInfo>, ITableFile
{
    public static string FileName => "FormationChallenge";

    Dictionary<int, FormationChallengeInfo>? byArmyIndex;

    public FormationChallengeInfo? GetFormationChallengeInfo(int ArmyIndex) =>
        mArrays.Find(ref byArmyIndex, ArmyIndex, static row => row.ArmyIndex);
}

[MemoryPackable]
public sealed partial class FormationChallengeInfo
{
    public int DifficultID { get; set; }
    public int ArmyIndex { get; set; }
    public int Terrian { get; set; }
    public int NpcID { get; set; }
    public string ShowMessage { get; set; } = "";
    public string Reward { get; set; } = "";
}
