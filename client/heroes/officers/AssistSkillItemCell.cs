/*
 * Shows one AssistSkillItemData as an icon with name and level, and plays an effect and a sound if
 * the skill is marked for it.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The icon of a skill with its level. A click shows what the skill does.</summary>
[Layout("AssistSkillItemCell")]
public sealed class AssistSkillItemCell : ScrollCellBase
{
    [Child("skillIcon")]
    CRawImage mIcon = null!;

    [Child("skillIcon")]
    CButton mButton = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Level")]
    CText mLevel = null!;

    [Child("Effect")]
    EffectWatcher mEffect = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(OnShowPropDetail);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Null or another type leaves the cell's previous contents in place.
        if (value is not AssistSkillItemData skill)
            return;
        API.UITools.SetAJSkillImage(mIcon, skill.Row?.Icon ?? "");
        mName.text = skill.Name;
        mLevel.text = skill.level.ToString();
        // Set in both directions, because a cell that showed the effect for earlier data must hide
        // it for the new.
        mEffect.Owner.SetActive(skill.showEffect);
        if (!skill.showEffect)
            return;
        mEffect.ResetEffect();
        API.Sound.PlayUIAudio("UI_SoliderLvlUp");
    }

    void OnShowPropDetail() => API.UIService.Open<AssistSkillInfoPanelService>(m_data!);
}
