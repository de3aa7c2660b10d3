namespace Ordovan.GameLogic.Net;

/// <summary>Not in use: a talent that one of the player's heroes has learned from a book.</summary>
public sealed class SkillLearn : IRecordRow
{
    /// <summary>The item id of the talent book.</summary>
    public string strSkillID { get; set; } = "";

    /// <summary>The hero's configuration id.</summary>
    public string strGeneralConfigID { get; set; } = "";

    /// <summary>The id of the player's own hero.</summary>
    public string strGeneralUID { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        strSkillID = vStore.GetString();
        strGeneralConfigID = vStore.GetString();
        strGeneralUID = vStore.GetString();
    }
}

/// <summary>Not in use: the talents that the player's heroes have learned from books.</summary>
public sealed class SkillLearnRecord() : Record<SkillLearn>(RecordNameDefine.RECORDNAME_SKILL_LEARN);
