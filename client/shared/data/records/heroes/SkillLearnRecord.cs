/*
 * Ties each learned skill to a hero by two ids, in rows read from a VarStore.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A skill that one of the heroes has learned.</summary>
public sealed class SkillLearn : IRecordRow
{
    public string strSkillID { get; set; } = "";
    public string strGeneralConfigID { get; set; } = "";
    public string strGeneralUID { get; set; } = "";

    /// <summary>
    /// All three columns are strings, so a swapped order would still compile but mix up the ids.
    /// </summary>
    public void SetData(VarStore vStore, int row)
    {
        strSkillID = vStore.GetString();
        strGeneralConfigID = vStore.GetString();
        strGeneralUID = vStore.GetString();
    }
}

public sealed class SkillLearnRecord() : Record<SkillLearn>(RecordNameDefine.RECORDNAME_SKILL_LEARN);
