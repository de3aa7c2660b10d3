/*
 * Looks up a singularity row by the value of one column. The lookup by id goes through a
 * dictionary field, passed by reference so that it can be kept between calls. The others compare
 * rows through First, which takes the key as an argument because a static lambda can't capture it.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class Dbase_configSer
{
    Dictionary<int, Dbase_configInfo>? byId;

    public Dbase_configInfo? GetById(int id) => mArrays.Find(ref byId, id, static row => row.Id);

    /// <summary>
    /// Rows of different kinds can share a level, so the level alone doesn't settle the kind;
    /// GetByType takes both.
    /// </summary>
    public Dbase_configInfo? GetByLevel(int level) => mArrays.First(level, static (row, key) => row.Level == key);

    public Dbase_configInfo? GetByStamina(int stamina) =>
        mArrays.First(stamina, static (row, key) => row.Stamina == key);

    /// <summary>
    /// The match is exact, not a minimum: 60 doesn't find a row whose Policy is 50.
    /// </summary>
    public Dbase_configInfo? GetByPolicy(int policy) => mArrays.First(policy, static (row, key) => row.Policy == key);

    public Dbase_configInfo? GetBySkillLevel(int skilllevel) =>
        mArrays.First(skilllevel, static (row, key) => row.SkillLevel == key);

    public Dbase_configInfo? GetByBindingId(int bindingid) =>
        mArrays.First(bindingid, static (row, key) => row.BindingId == key);

    public Dbase_configInfo? GetByDrop(int drop) => mArrays.First(drop, static (row, key) => row.Drop == key);

    public Dbase_configInfo? GetBySpecialDrop(int specialdrop) =>
        mArrays.First(specialdrop, static (row, key) => row.SpecialDrop == key);

    public Dbase_configInfo? GetByTotalValue(int totalvalue) =>
        mArrays.First(totalvalue, static (row, key) => row.TotalValue == key);

    public Dbase_configInfo? GetByTotalPeople(int totalpeople) =>
        mArrays.First(totalpeople, static (row, key) => row.TotalPeople == key);

    public Dbase_configInfo? GetByNickNameID(string nicknameid) =>
        mArrays.First(nicknameid, static (row, key) => row.NickNameID == key);

    public Dbase_configInfo? GetByBigNickNameID(string bignicknameid) =>
        mArrays.First(bignicknameid, static (row, key) => row.BigNickNameID == key);
}
