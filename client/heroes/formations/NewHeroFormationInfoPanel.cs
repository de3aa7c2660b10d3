/*
 * Shows a hero's formations one at a time, with tabs to choose between them. Two views replace
 * each other: the information with the upgrade button, and the list of replacements in
 * NewFormationUpgradeSubPanel. ReadFormations reloads the hero, the list and the tabs, and must
 * run before ShowTab, which picks an entry by index. Orders from the list are forwarded to
 * HeroFormationInfoService, which calls Refresh when data changes and ShowChanged when the server
 * confirms.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// A hero's formations: the positions in each, and its advantages. The player can replace them by others here.
/// </summary>
[Layout("NewHeroFormationInfoPanel")]
public class NewHeroFormationInfoPanel : IPanel, IFollowsPurse
{
    const float FormationSpacing = 1.9f;

    [Child("Mask")]
    CButton mMaskBtn = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/TabGroup")]
    CToggleGroup mFormationToggleGroup = null!;

    [Child("UI/TabGroup/{0}", From = 0, To = 2)]
    SceneObject[] mTabs = null!;

    [Child("UI/FormationShow")]
    SceneObject mPlan = null!;

    [Child("UI/Effect")]
    EffectWatcher mChanged = null!;

    [Child("UI/Info")]
    SceneObject mInfo = null!;

    [Child("UI/Title")]
    CText mTitle = null!;

    [Child("UI/Desc")]
    CText mDesc = null!;

    [Child("UI/EffectDesc")]
    CText mEffectDesc = null!;

    [Child("UI/Info/RequireDesc")]
    CText mRequireDesc = null!;

    [Child("UI/Info/UpgradeBtn")]
    CButton mUpgradeBtn = null!;

    [Child("UI/FormationList")]
    SceneObject mFormationUpgradeObj = null!;

    FormationShow mFormationShow = null!;
    NewFormationUpgradeSubPanel mNewFormationUpgradeSubPanel = null!;
    General? mGeneral;
    /// <summary>
    /// The tabs and selectedIndex use the same indexes as this list.
    /// </summary>
    List<DFormationInfo> mAllFormationInfoList = [];

    /// <summary>The index of the formation that is shown.</summary>
    int selectedIndex;

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mFormationShow = mPlan.Get<FormationShow>() ?? mPlan.Add<FormationShow>();
        mFormationShow.Init();
        mFormationShow.Spacing = FormationSpacing;
        mFormationToggleGroup.OnNotifyToggleOnEvent.Add(tab => ShowTab(tab.ToggleIndex));
        mNewFormationUpgradeSubPanel = new(mFormationUpgradeObj);
        // The list raises this whenever it refreshes, so the plan and texts preview the formation
        // selected there before the player orders it.
        mNewFormationUpgradeSubPanel.On<DFormationInfo>(FormationCellClass.SEL_FORMATION, ShowFormationInfo);
        Forward(mNewFormationUpgradeSubPanel, NewFormationUpgradeSubPanel.OnSwitchFormation);
        Forward(mNewFormationUpgradeSubPanel, NewFormationUpgradeSubPanel.OnResetFormation);
        // OnChange runs when the player gives the order, not when the server answers; ShowChanged
        // handles the answer.
        mNewFormationUpgradeSubPanel.On(NewFormationUpgradeSubPanel.OnSwitchFormation, OnChange);
        mNewFormationUpgradeSubPanel.On(NewFormationUpgradeSubPanel.OnResetFormation, OnChange);
        // Showing the tab again replaces the preview with the formation that the hero really has.
        mNewFormationUpgradeSubPanel.On(NewFormationUpgradeSubPanel.OnCloseFormationUp, () => ShowTab(selectedIndex));
        mUpgradeBtn.Clicked.Add(() =>
        {
            mInfo.SetActive(false);
            mFormationUpgradeObj.SetActive(true);
            if (mGeneral is { } hero)
                mNewFormationUpgradeSubPanel.Show(hero, mAllFormationInfoList[selectedIndex].ID);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.Get<General>();
        ReadFormations();
        if (mAllFormationInfoList.Count == 0)
            Close();
        else
            ShowTab(0);
    }

    /// <summary>
    /// An open list of replacements stays open, and its selection survives as long as the formation
    /// to replace is the same.
    /// </summary>
    public void Refresh()
    {
        ReadFormations();
        if (mFormationUpgradeObj.ActiveSelf && mGeneral is { } hero)
            mNewFormationUpgradeSubPanel.Show(hero, mAllFormationInfoList[selectedIndex].ID);
        else
            ShowTab(selectedIndex);
    }

    /// <summary>Shows the formation that has replaced the current one, with an effect.</summary>
    public void ShowChanged()
    {
        ReadFormations();
        // Unlike Refresh, this closes the list of replacements, because ShowTab returns to the
        // information.
        ShowTab(selectedIndex);
        mChanged.Owner.SetActive(true);
        mChanged.ResetEffect();
        API.Sound.PlayUIAudio("UI_SoliderLvlUp");
    }

    public override void OnDestroy()
    {
        mNewFormationUpgradeSubPanel.OnDestroy();
        mFormationShow.OnDestroy();
        base.OnDestroy();
    }

    protected virtual List<DFormationInfo> GetFormations(General hero) =>
        FormationEditorPanel.GetFormationByFormationId(hero);

    /// <summary>Called when the player replaces or resets a formation.</summary>
    protected virtual void OnChange() { }

    void ReadFormations()
    {
        mGeneral = GeneralInfoService.GetLatest(mGeneral);
        mAllFormationInfoList = mGeneral is { } hero ? GetFormations(hero) : [];
        for (var i = 0; i < mTabs.Length; i++)
        {
            // A single formation needs no tabs. With two formations, tabs 0 and 1 are shown and
            // the rest are hidden; without a hero the list is empty and all are hidden.
            mTabs[i].SetActive(mAllFormationInfoList.Count > 1 && i < mAllFormationInfoList.Count);
            if (mTabs[i].ActiveSelf)
                mTabs[i].Transform.Find("Text")!.Owner.Get<CText>()!.text = API.Text.GetUIString(
                    mAllFormationInfoList[i].Name
                );
        }
    }

    void ShowTab(int index)
    {
        // The list may have become shorter since the index was chosen. The display then stays as
        // it is.
        if (index >= mAllFormationInfoList.Count)
            return;
        selectedIndex = index;
        mFormationUpgradeObj.SetActive(false);
        mInfo.SetActive(true);
        ShowFormationInfo(mAllFormationInfoList[index]);
        // The button needs a hero with InGeneralData set, at least the minimum level, and a
        // formation that can be switched. Without a hero the pattern fails, and the button is
        // hidden.
        mUpgradeBtn.Owner.SetActive(
            mGeneral is { InGeneralData: true, nLevel: >= HeroLevels.MinForFormations }
                && mAllFormationInfoList[index].CanSwitchFormation == TableFlag.Yes
        );
    }

    /// <summary>
    /// Serves both the hero's own formation and the preview from the list, and therefore leaves
    /// selectedIndex alone.
    /// </summary>
    void ShowFormationInfo(DFormationInfo formation)
    {
        mFormationShow.ShowFormationInfo(formation);
        mTitle.text = API.Text.GetUIString(formation.Name);
        mDesc.text = API.Text.GetUIString(formation.Desc);
        mEffectDesc.text = API.Text.GetUIString(formation.Effect);
        mRequireDesc.text = API.Text.GetUIString(formation.Require);
        // Without a hero the comparison is false and no line is added. A hero exactly at the
        // minimum level doesn't get it either.
        if (mGeneral?.nLevel < HeroLevels.MinForFormations)
            mRequireDesc.text += "\n" + API.Text.GetUIString("UIFormation_Later", HeroLevels.MinForFormations);
    }
}
