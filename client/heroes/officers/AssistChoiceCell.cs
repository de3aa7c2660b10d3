/*
 * Fills one row from a hero, where the hero's current duty decides both the label of the button
 * and whether it can be pressed. A click leaves the row as ON_CLICK_HIRE, which AssistChoicePanel
 * passes on to its service.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A row with a hero who can become the officer of a post. Its data is the <see cref="General"/>.</summary>
[Layout("AssistChoiceCell")]
public sealed class AssistChoiceCell : ScrollCellBase
{
    [Child("Head")]
    CPhotoImage mHead = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Policy")]
    CText mPolicy = null!;

    [Child("Skills")]
    LoopHorizontalScrollRect mSkills = null!;

    [Child("btnHire")]
    CButton mBtnHire = null!;

    [Child("btnHire/Text")]
    CText mHireText = null!;

    public override void Init()
    {
        base.Init();
        mSkills.SetCellClass<AssistSkillItemCell>();
        // Reads m_data at the moment of the click, so the event carries the hero that the row
        // holds then, not one captured here.
        mBtnHire.Clicked.Add(() => Raise(AssistChoicePanel.ON_CLICK_HIRE, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General hero)
            return;
        mHead.SetTexture(API.UITools.GetHeroPath(hero.strID));
        mName.text = Wording.Level(API.Text.GetNameString(hero.strID), hero.AJLevel);
        mPolicy.text = API.Text.GetUIString("UI_LearnGP_02", MathF.Ceiling(hero.Policy)); // "Politics {0}"
        mSkills.Fill(AssistSkillItemData.Of(hero));
        // Null means that the hero is free: the button works and reads "Appoint". Otherwise the
        // duty replaces that label and the button is disabled.
        var activity = GeneralInfoService.GetDutyText(hero);
        mBtnHire.Interactable = activity is null;
        mHireText.text = activity ?? API.Text.GetUIString("UI_HeroGPChoice02"); // "Appoint"
    }

    public override void Destroy()
    {
        mSkills.ClearCells(bDestroyCell: true);
        base.Destroy();
    }
}
