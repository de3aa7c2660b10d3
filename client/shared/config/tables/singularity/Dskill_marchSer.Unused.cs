/*
 * Finds an expedition row by one exact column value, testing rows through First without keeping an
 * index.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class Dskill_marchSer
{
    /// <summary>
    /// Unlike GetRangeBySkillidAndSkillLv, this ignores the length of Range, so check Range.Count
    /// before reading a level from it.
    /// </summary>
    public Dskill_marchInfo? GetBySkillid(int skillid) =>
        mArrays.First(skillid, static (row, key) => row.Skillid == key);

    public Dskill_marchInfo? GetByStamina(int stamina) =>
        mArrays.First(stamina, static (row, key) => row.Stamina == key);

    public Dskill_marchInfo? GetByArticle(int article) =>
        mArrays.First(article, static (row, key) => row.Article == key);

    public Dskill_marchInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);
}
