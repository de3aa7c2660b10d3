namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class ChallengeConfSerializer
{
    Dictionary<int, ChallengeConfInfo>? byNpcID;

    public ChallengeConfInfo? GetChallengeConfInfo(int ChallengeType, int CityType) =>
        mArrays.Find(ref byChallengeTypeCityType, (ChallengeType, CityType), static row =>
            (row.ChallengeType, row.CityType)
        );

    public ChallengeConfInfo? GetChallengeConfInfo(int npcID) =>
        mArrays.Find(ref byNpcID, npcID, static row => row.NpcID);
}
