/*
 * Fills the window once, in OnShow, from the skill it was opened with: icon, name, type, the
 * effect at this level and the next, and a closing line. DescribePosts builds that line from the
 * posts in the skill's table row, or asks OnlyBestCounts when the row has none. All three buttons
 * just close the window.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The effects of a profession's skill at its level and the next one, and the posts where it counts twice.
/// </summary>
[Layout("AssistSkillInfoPanel")]
public sealed class AssistSkillInfoPanel : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI/BtnOk")]
    CButton mBtnOk = null!;

    [Child("UI/btnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Desc/skillIcon")]
    CRawImage mIcon = null!;

    [Child("UI/Desc/skillName")]
    CText mName = null!;

    [Child("UI/Desc/Type")]
    CText mType = null!;

    [Child("UI/Desc/Level")]
    CText mLevel = null!;

    [Child("UI/Desc/CurrentLvTip")]
    CText mCurrentLvTip = null!;

    [Child("UI/Desc/CurrentSkillDesc")]
    CText mCurrentSkillDesc = null!;

    [Child("UI/Desc/NextLvTip")]
    CText mNextLvTip = null!;

    [Child("UI/Desc/NextSkillDesc")]
    CText mNextSkillDesc = null!;

    [Child("UI/Desc/Suits")]
    CText mSuits = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnOk.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // Row is looked up in the skill table, so the window closes both when no skill was given
        // and when the table has no entry for it.
        if (varStore?.Get<AssistSkillItemData>() is not { Row: { } row } skill)
        {
            Close();
            return;
        }
        API.UITools.SetAJSkillImage(mIcon, row.Icon);
        mName.text = Wording.Level(skill.Name, skill.level);
        // The number of the profession is appended to the key, so a value of 1 gives
        // UI_AJSkillType_021.
        mType.text = API.Text.GetUIString("UI_AJSkillType_02" + (int)skill.ajJob);
        // Without the table the current level counts as the highest, so the skill shows as
        // mastered and no text for a further level is looked up.
        var maxLevel = Tables.Get<DAJSkillSer>()?.GetMaxLevel((int)skill.ajJob) ?? skill.level;
        var isMastered = skill.level >= maxLevel;
        mLevel.text = API.Text.GetUIString("HeroTalentTree015", skill.level, maxLevel);
        mCurrentLvTip.text = isMastered
            ? API.Text.GetUIString("UI_AJSkillInfo_05") // "Mastered"
            : API.Text.GetUIString("UI_AJSkillInfo_06", skill.level); // "Level {0}"
        // Each level has its own text. At level 3 the key ends in _3, and the next level's key
        // below ends in _4.
        mCurrentSkillDesc.text = API.Text.GetUIString($"{row.Desc}_{skill.level}");
        // "Level {0}"
        mNextLvTip.text = isMastered ? "" : API.Text.GetUIString("UI_AJSkillInfo_07", skill.level + 1);
        mNextSkillDesc.text = isMastered ? "" : API.Text.GetUIString($"{row.Desc}_{skill.level + 1}");
        mSuits.text = DescribePosts(skill, row);
    }

    static string DescribePosts(AssistSkillItemData skill, DAJSkillInfo row)
    {
        // Only the skills of officers suit certain posts.
        if (row.SuitableOfficer.Count == 0)
            return OnlyBestCounts(skill.skillId) ? API.Text.GetUIString("UI_Officer_OnlyBest") : "";
        // ItemName holds the number of a post here. The name of the enum member serves as the text
        // key, so renaming a member of OfficerType would break the lookup.
        var posts = row.SuitableOfficer.Select(static post =>
            API.Text.GetNameString(((HeroAssistDef.OfficerType)post.ItemName).ToString())
        );
        return API.Text.GetUIString("UI_Officer_Suits", Wording.List(posts));
    }

    /// <summary>
    /// Returns whether only the best hero counts when several merchants or explorers who know the skill travel
    /// together.
    /// </summary>
    static bool OnlyBestCounts(int skill) =>
        skill is MerchantSkills.Salesmanship or MerchantSkills.Contacts || Explorers.IsSearchSkill(skill);
}
