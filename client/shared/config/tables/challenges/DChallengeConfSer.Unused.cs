/*
 * Finds a challenge by the value of a single column. Each method passes its argument to
 * mArrays.First as a key, which lets the lambdas be static and capture nothing. The result is one
 * row even where several share the value, and callers must expect null.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DChallengeConfSer
{
    public DChallengeConfInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    /// <summary>
    /// Ignores the city type, so where main and branch cities both have this challenge,
    /// GetChallengeConfInfo is the one that tells them apart.
    /// </summary>
    public DChallengeConfInfo? GetByChallengeType(ChallengeType challengetype) =>
        mArrays.First(challengetype, static (row, key) => row.ChallengeType == key);

    public DChallengeConfInfo? GetByRealArmy(bool realarmy) =>
        mArrays.First(realarmy, static (row, key) => row.RealArmy == key);

    public DChallengeConfInfo? GetByCityType(int citytype) =>
        mArrays.First(citytype, static (row, key) => row.CityType == key);

    public DChallengeConfInfo? GetByDailyCount(int dailycount) =>
        mArrays.First(dailycount, static (row, key) => row.DailyCount == key);

    public DChallengeConfInfo? GetByNpcID(int npcid) => mArrays.First(npcid, static (row, key) => row.NpcID == key);

    public DChallengeConfInfo? GetByLineID(int lineid) => mArrays.First(lineid, static (row, key) => row.LineID == key);

    /// <summary>
    /// Compares the text key exactly, including upper and lower case, and not the translated name
    /// that players see.
    /// </summary>
    public DChallengeConfInfo? GetByUIChallengeName(string uichallengename) =>
        mArrays.First(uichallengename, static (row, key) => row.UIChallengeName == key);

    public DChallengeConfInfo? GetByCastleNotice(string castlenotice) =>
        mArrays.First(castlenotice, static (row, key) => row.CastleNotice == key);

    public DChallengeConfInfo? GetByTips(string tips) => mArrays.First(tips, static (row, key) => row.Tips == key);

    public DChallengeConfInfo? GetByOpenEra(int openera) =>
        mArrays.First(openera, static (row, key) => row.OpenEra == key);

    public DChallengeConfInfo? GetByEraNotice(string eranotice) =>
        mArrays.First(eranotice, static (row, key) => row.EraNotice == key);

    /// <summary>
    /// Matches only the exact level: a challenge that opens at 10 isn't found with 12, although a
    /// castle of level 12 meets the condition.
    /// </summary>
    public DChallengeConfInfo? GetByOpenCastleLv(int opencastlelv) =>
        mArrays.First(opencastlelv, static (row, key) => row.OpenCastleLv == key);

    public DChallengeConfInfo? GetByOpenDateNotice(string opendatenotice) =>
        mArrays.First(opendatenotice, static (row, key) => row.OpenDateNotice == key);
}
