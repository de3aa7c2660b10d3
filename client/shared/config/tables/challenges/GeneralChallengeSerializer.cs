using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stages of the hero challenge, with the army that players fight in each.</summary>
public sealed class GeneralChallengeSerializer : Serializer<GeneralChallengeInfo>, ITableFile
{
    public static string FileName => "GeneralChallenge";

    Dictionary<int, GeneralChallengeInfo>? byRoundID;

    public int Count => mArrays?.Length ?? 0;

    public GeneralChallengeInfo? GetGeneralChallengeInfo(int ArmyIndex) =>
        mArrays.Find(ref byRoundID, ArmyIndex, static row => row.RoundID);
}

[MemoryPackable]
public sealed partial class GeneralChallengeInfo
{
    public int RoundID { get; set; }
    public int NpcID { get; set; }
    public int Terrian { get; set; }
    public string ShowMessage { get; set; } = "";
    public string Reward { get; set; } = "";
}
