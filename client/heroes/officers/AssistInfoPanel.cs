/*
 * Shows one hero's profession, politics, experience and skills, and can play an effect on skills
 * just gained. OnShow takes the hero and the highlight from the arguments, while Refresh redraws
 * without a highlight; both go through ShowProfession, which fetches the hero's latest data first.
 * The fields keep the hero, the announced skill and the last filled skill list between these
 * calls, so a refresh can keep the announcement and leave a running effect alone.
 */
using static Ordovan.GameLogic.UI.AssistSkillItemData;

namespace Ordovan.GameLogic.UI;

/// <summary>The window about a hero's profession: the hero's level and skills in it.</summary>
[Layout("AssistInfoPanel")]
public sealed class AssistInfoPanel : IPanel
{
    /// <summary>Raised with the hero who is to learn another profession.</summary>
    public const int TURN = 1001;

    [Child("Mask")]
    CButton mBtnBg = null!;

    [Child("Area/Close")]
    CButton mBtnClose = null!;

    [Child("Area/HeroHead")]
    CPhotoImage mHeroPhoto = null!;

    [Child("Area/Name")]
    CText mName = null!;

    [Child("Area/Profession")]
    CText mProfessionTxt = null!;

    [Child("Area/LevelSlider")]
    Slider mLvSlider = null!;

    [Child("Area/LevelSlider/Exp")]
    CText mExpTxt = null!;

    [Child("Area/MaxLevlTips")]
    CText mMaxLvTips = null!;

    [Child("Area/Policy/Text")]
    CText mPolicyValue = null!;

    [Child("Area/Policy")]
    CButton mShowPropDetailBtn = null!;

    [Child("Area/SkillScroll")]
    LoopHorizontalScrollRect mSkillScroll = null!;

    [Child("Area/NoSkills")]
    SceneObject mNoSkills = null!;

    [Child("Area/Tips")]
    CText mJobTips = null!;

    [Child("Area/BtnTurn")]
    CButton mBtnTurn = null!;

    /// <summary>
    /// Replaced on each redraw by the result of GetLatest, so the button handlers work with the
    /// same hero object as the display.
    /// </summary>
    General? mGeneral;

    /// <summary>The skill that the window announces as improved, or <see cref="NoSkill"/>.</summary>
    int improvedSkill;

    /// <summary>
    /// The list last given to the scroll, including its effect flags. ShowProfession compares
    /// against it to decide whether a refill is needed.
    /// </summary>
    List<AssistSkillItemData> shownSkills = [];

    public override void OnStart()
    {
        base.OnStart();
        mBtnBg.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mSkillScroll.SetCellClass<AssistSkillItemCell>();
        mBtnTurn.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                Raise(TURN, hero);
        });
        mShowPropDetailBtn.Clicked.Add(() =>
            API.UIService.Open<HeroPropDetailService>(
                new HeroPropDetailService.Arguments(mGeneral!, HeroPropDetailService.PropDetailType.Policy)
            )
        );
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var arguments = varStore?.Get<AssistInfoPanelService.Arguments>();
        mGeneral = arguments?.Hero;
        var highlight = arguments?.Highlight;
        // The highlight can equal ShowUpgradeEffect only if there are arguments, so they can't be
        // null in that branch.
        improvedSkill = highlight == AssistInfoPanelService.ShowType.ShowUpgradeEffect ? arguments!.Skill : NoSkill;
        ShowProfession(highlight == AssistInfoPanelService.ShowType.ShowSelJobEffect ? AllSkills : improvedSkill);
    }

    /// <summary>
    /// Passes NoSkill so that a data change doesn't start the effect again. The field improvedSkill
    /// stays as it is, so the text about the improvement remains.
    /// </summary>
    public void Refresh() => ShowProfession(NoSkill);

    /// <summary>Shows the hero's profession and skills, or closes the window if the hero has none.</summary>
    /// <param name="highlightedSkill">A skill, <see cref="AllSkills"/> or <see cref="NoSkill"/>.</param>
    void ShowProfession(int highlightedSkill)
    {
        mGeneral = GeneralInfoService.GetLatest(mGeneral);
        if (mGeneral is not { } hero || hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE)
        {
            Close();
            return;
        }
        mHeroPhoto.SetTexture(API.UITools.GetHeroPath(hero.strID));
        mName.text = API.Text.GetNameString(hero.strID);
        mProfessionTxt.text = Wording.Level(API.Text.GetNameString(hero.AssistJob.ToString()), hero.AJLevel);
        ShowPolitics(hero);
        ShowLevel(hero);
        var skills = AssistSkillItemData.Of(hero, highlightedSkill);
        // Searches for improvedSkill and not highlightedSkill, because the latter is NoSkill on a
        // refresh. The level in the text comes from the current data.
        mJobTips.text = skills.Find(skill => skill.skillId == improvedSkill) is { } improved
            ? API.Text.GetUIString(
                "StaticsFontColorYellow",
                API.Text.GetUIString("UI_Officer_Improved", Wording.Level(improved.Name, improved.level))
            )
            : AssistLearnPanel.Describe(hero.AssistJob);
        mNoSkills.SetActive(skills.Count == 0);
        // Don't refill the list if only the highlight has changed. That would cut short the effect for a new skill.
        if (
            highlightedSkill == NoSkill
            && shownSkills.Select(static skill => skill with { showEffect = false }).SequenceEqual(skills)
        )
            return;
        shownSkills = skills;
        mSkillScroll.Fill(skills);
    }

    /// <summary>
    /// Policy already includes the bonus, so the bonus is subtracted to show the two parts. Each
    /// part is rounded up on its own: a Policy of 80.5 with a bonus of 10.2 shows "71+11". Without
    /// a positive bonus only the total appears.
    /// </summary>
    void ShowPolitics(General hero)
    {
        HeroManager.Instance.GetAddProp(hero, out _, out _, out _, out var bonus);
        mPolicyValue.text = API.Text.GetUIString(
            "UI_LearnGP_02", // "Politics {0}"
            bonus > 0 ? $"{MathF.Ceiling(hero.Policy - bonus)}+{MathF.Ceiling(bonus)}" : MathF.Ceiling(hero.Policy)
        );
    }

    void ShowLevel(General hero)
    {
        if (Tables.Get<DHeroOfficerExpSer>()?.GetData() is not { MaxExpInfoArr: { Length: > 0 } bars } table)
            return;
        // The entry at the next level's index holds the experience needed. The index stops at the
        // last entry: with 11 entries, level 4 reads index 5, and level 10 reads index 10 instead
        // of running past the end.
        var neededExp = bars[Math.Min(hero.AJLevel + 1, bars.Length - 1)].MaxExp;
        // The cast avoids integer division, so 50 of 200 gives 0.25 and not 0. A requirement of
        // zero gives an empty bar instead of a division by zero.
        mLvSlider.Value = neededExp > 0 ? (float)hero.AJExp / neededExp : 0;
        mExpTxt.text = $"{Wording.FullAmount(hero.AJExp)} / {Wording.FullAmount(neededExp)}";
        // True only when the experience is full and the level has reached what the player's own
        // level allows. A hero at that level with experience still to gain keeps the bar.
        var isAtLimit = hero.AJExp >= neededExp && hero.AJLevel >= table.GetOfficeLvMaxByPlayerLv(API.Role.Level);
        // This text also decides below whether the bar is visible, so it must be cleared first, or
        // a tip from an earlier hero would keep the bar hidden. The final level limit is tested
        // before the one set by the player's level, as no higher level would lift it.
        mMaxLvTips.text = "";
        if (table.IsOfficeLvLimit(hero.AJLevel))
            mMaxLvTips.text = API.Text.GetUIString("UI_LV_Limit");
        else if (isAtLimit)
            // "Continues at prestige level {0}"
            mMaxLvTips.text = API.Text.GetUIString("UI_HeroGP_05", table.UnlockOfficeLvNeedPlayerLv(hero.AJLevel + 1));
        mLvSlider.Owner.SetActive(mMaxLvTips.text.Length == 0);
    }
}
