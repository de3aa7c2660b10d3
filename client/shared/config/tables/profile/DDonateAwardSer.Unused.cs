/*
 * Looks up a donation reward by a value other than its ConfigID, comparing rows of mArrays
 * directly instead of keeping a dictionary as GetByConfigID does.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DDonateAwardSer
{
    public DDonateAwardInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);

    public DDonateAwardInfo? GetByContribution(int contribution) =>
        mArrays.First(contribution, static (row, key) => row.Contribution == key);

    public DDonateAwardInfo? GetByGuildExp(int guildexp) =>
        mArrays.First(guildexp, static (row, key) => row.GuildExp == key);

    public DDonateAwardInfo? GetBykeepNum(int keepnum) =>
        mArrays.First(keepnum, static (row, key) => row.keepNum == key);

    public DDonateAwardInfo? GetByCapital(int capital) =>
        mArrays.First(capital, static (row, key) => row.Capital == key);

    /// <summary>
    /// DropID 0 means no drop, so passing 0 looks for a reward without one.
    /// </summary>
    public DDonateAwardInfo? GetByDropID(int dropid) => mArrays.First(dropid, static (row, key) => row.DropID == key);
}
