/*
 * Looks up a stage of the elite challenge by its ArmyIndex, through a dictionary that the lookup
 * hands to Find by reference together with the key selector.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stages of the elite challenge, with the army that players fight in each.</summary>
public sealed class EliteChallengeSerializer : Serializer<EliteChallengeInfo>, ITableFile
{
    public static string FileName => "EliteChallenge";

    /// <summary>
    /// Starts as null and is keyed by ArmyIndex, not by NpcID or DifficultID.
    /// </summary>
    Dictionary<int, EliteChallengeInfo>? byArmyIndex;

    public EliteChallengeInfo? GetEliteChallengeInfo(int ArmyIndex) =>
        mArrays.Find(ref byArmyIndex, ArmyIndex, static row => row.ArmyIndex);
}

[MemoryPackable]
public sealed partial class EliteChallengeInfo
{
    public int DifficultID { get; set; }
    public int ArmyIndex { get; set; }
    public int Terrian { get; set; }
    public int NpcID { get; set; }
    public string ShowMessage { get; set; } = "";
    public string Reward { get; set; } = "";
}
