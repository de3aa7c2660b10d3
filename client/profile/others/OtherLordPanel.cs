/*
 * Fills the profile window from one stored PlayerProfile. ShowPlayer stores a profile and redraws
 * everything through Fill, which hands the rank to ShowNobility and the player's text to
 * ShowNotice. It can run twice for one window, first with the caller's data and then with the
 * server's answer, so each pass has to replace what the last one showed. Translation takes a
 * separate path: the button requests a change of state, and the Translation_Change event redraws
 * only the notice. Medals become cell data for the scroll list, whose cells borrow hero items and
 * give them back when destroyed.
 */
using static Ordovan.GameLogic.Service.OtherLordPanelService;
using static Ordovan.GameLogic.UI.LordPanel;

namespace Ordovan.GameLogic.UI;

/// <summary>The public profile of another player.</summary>
[Layout("OtherLordPanel")]
public sealed partial class OtherLordPanel : IPanel
{
    const float FrameSize = 170;

    [Child("UIFrame/btnClose")]
    CButton mClose = null!;

    [Child("Main/Middle/imgHeadBg/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("Main/Middle/imgHeadKuang")]
    CImage mHeadFrame = null!;

    [Child("Main/Middle/InfoUpper/AllianceName")]
    CText mAlliance = null!;

    [Child("Main/Middle/InfoUpper/Name")]
    CText mName = null!;

    [Child("Main/Middle/InfoUpper/LastName")]
    CText mLastName = null!;

    [Child("Main/Middle/InfoUpper/AncientCountry")]
    CText mCountry = null!;

    /// <summary>
    /// Parent of the rank's name and the crown, so hiding it hides both.
    /// </summary>
    [Child("Main/Middle/Nobility")]
    SceneObject mNobility = null!;

    [Child("Main/Middle/Nobility/NobilityName/Text")]
    CText mNobilityName = null!;

    [Child("Main/Middle/Nobility/Crown")]
    CImage mCrown = null!;

    [Child("Main/Info/Level/Value")]
    CText mLevel = null!;

    [Child("Main/Info/Prestige/Value")]
    CText mPrestige = null!;

    [Child("Main/Info/Territory/Value")]
    CText mTerritory = null!;

    [Child("Main/Info/SubCity/Value")]
    CText mSubCity = null!;

    [Child("Main/Info/Subsidiary/Value")]
    CText mSubsidiary = null!;

    [Child("Main/Info/Contri/Value")]
    CText mContri = null!;

    [Child("Main/Info/Exploit/Value")]
    CText mExploit = null!;

    [Child("Main/Info/Army/Value")]
    CText mArmy = null!;

    [Child("Main/Info/TotalSolider/Value")]
    CText mSoldiers = null!;

    [Child("Main/Info/Hero/Value")]
    CText mHeroes = null!;

    [Child("Main/Notice/txtNotice/Viewport/Content")]
    CText mNotice = null!;

    [Child("Main/Notice/None")]
    SceneObject mNoNotice = null!;

    [Child("Main/Notice/Translation")]
    CButton mTranslate = null!;

    [Child("Main/Notice/Translation/TranslationText")]
    CText mTranslationText = null!;

    [Child("Main/PlayerCollections/ItemScroll")]
    LoopVerticalScrollRect mMedals = null!;

    [Child("Main/PlayerCollections/None")]
    CText mNoMedals = null!;

    /// <summary>
    /// Null until the first ShowPlayer. Fill, OnTranslate and ShowNotice do nothing until then.
    /// </summary>
    PlayerProfile? mPlayerInfo;

    /// <summary>
    /// Derived from the notice at each read, so it follows when another profile replaces this one.
    /// Empty without a player.
    /// </summary>
    string mTranslationKey => mPlayerInfo is null ? "" : API.UITools.GetTranslationKey(mPlayerInfo.Notice);

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mTranslate.Clicked.Add(OnTranslate);
        mMedals.SetCellClass<MedalItemCellClass>();
        // The handler doesn't look at which text the event concerns; ShowNotice simply looks up
        // the current notice again.
        Subscriptions.Listen(EventDefine.Translation_Change, OnTranslation);
    }

    public override void OnShow(VarStore? varStore)
    {
        Fill();
        base.OnShow(varStore);
    }

    public void ShowPlayer(PlayerProfile player)
    {
        // Store the profile before calling Fill, which takes no argument and reads this field, as
        // does mTranslationKey.
        mPlayerInfo = player;
        Fill();
    }

    void Fill()
    {
        if (mPlayerInfo is not { } player)
            return;
        API.UITools.SetPortrait(mHeadIcon, player.Portrait);
        API.UITools.SetHeadFrame(mHeadFrame, player.Frame, FrameSize);
        ShowIf(mAlliance, player.Alliance.Length > 0, player.Alliance);
        mName.text = player.Name;
        // "Formerly"
        ShowIf(mLastName, player.OldName.Length > 0, API.Text.GetUIString("UILordPanel039") + " " + player.OldName);
        // An old nation of 3 shows the text for "AncientCountry_3", while 0 and -1 hide the line.
        ShowIf(mCountry, player.OldNation >= 1, API.Text.GetStringPlus("AncientCountry_" + player.OldNation));
        ShowNobility(player);
        mLevel.text = FormatNumber(player.Level);
        mPrestige.text = FormatNumber(player.Prestige);
        mTerritory.text = FormatPair(player.Fields, player.MostFields);
        mSubCity.text = FormatPair(player.BranchCities, player.MostBranchCities);
        mSubsidiary.text = FormatPair(player.Outposts, player.MostOutposts);
        mContri.text = FormatNumber(player.Contribution);
        mExploit.text = FormatNumber(player.Exploit);
        mArmy.text = FormatPair(player.Armies, player.MostArmies);
        mSoldiers.text = FormatPair(player.Soldiers, player.MostSoldiers);
        mHeroes.text = FormatNumber(player.Heroes);
        ShowNotice();
        mNoNotice.SetActive(player.Notice.Length == 0);
        // The button needs both a text to translate and a translation service on offer; an empty
        // notice shows the mNoNotice object instead.
        mTranslate.Owner.SetActive(player.Notice.Length > 0 && TranslationDataManager.IsOffered);
        mNoMedals.Owner.SetActive(player.Medals.Count == 0);
        // Removes the cells of an earlier pass before the list is filled again.
        mMedals.ClearCells();
        mMedals.Fill(player.Medals.ConvertAll(static id => new MedalItemCellDataClass(id, amount: 1)));

        // The value is computed and assigned even when the text is hidden, so callers must pass an
        // expression that works in both cases.
        static void ShowIf(CText text, bool isShown, string value)
        {
            text.Owner.SetActive(isShown);
            text.text = value;
        }
    }

    void ShowNobility(PlayerProfile player)
    {
        // Players without a rank show no title, even if they have an honour.
        mNobility.SetActive(player.Nobility > 0);
        // The lookup yields the rank and its title together, so name and crown are either both
        // updated or both left alone.
        if (
            Tables.Get<NobilityConfSerializer>()?.GetShown(player.Nobility, player.Honour, out var title)
            is not { } rank
        )
            return;
        mNobilityName.text = API.Text.GetUIString(title);
        mCrown.ChangeSprite(rank.IconSprite);
    }

    // ---------- translation

    void OnTranslate()
    {
        // Passes the untranslated notice along with its key. The displayed text isn't touched
        // here; that happens in ShowNotice once Translation_Change is raised.
        if (mPlayerInfo is { } player)
            TranslationDataManager.OnTranslationStateChange(mTranslationKey, player.Notice, roomID: 0);
    }

    void OnTranslation(ObjectEvent e) => ShowNotice();

    /// <summary>Shows the player's text, translated if a translation exists.</summary>
    void ShowNotice()
    {
        // Translation_Change can arrive before any profile has been stored.
        if (mPlayerInfo is not { } player)
            return;
        var key = mTranslationKey;
        mTranslationText.text = TranslationDataManager.GetStateContent(TranslationDataManager.GetTranslateState(key));
        // A null translation falls back to the player's own words, so this one line serves both
        // the translated and the untranslated state.
        mNotice.text = TranslationDataManager.GetShownTranslation(key) ?? PlainText.WithOwnDirection(player.Notice);
    }

    // ---------- medals

    /// <summary>A medal that the other player shows. The amount is always 1.</summary>
    public sealed record MedalItemCellDataClass(string itemID, int amount);

    /// <summary>A medal that the other player shows.</summary>
    [Layout("MedalItemCell")]
    public sealed class MedalItemCellClass : ScrollCellBase
    {
        [Child("HeroItem")]
        SceneObject mPlace = null!;

        HeroItem? mHeroItem;

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not MedalItemCellDataClass medal)
                return;
            // The item is taken once and then reused, so giving the cell another medal only
            // changes the card in it.
            mHeroItem ??= API.CommonUI.PopHeroItem(mPlace.Transform);
            if (API.DataService.Running<GeneralInfoService>()?.GetCard(medal.itemID) is { } card)
                mHeroItem?.SetData(card, showPhotoByGained: false);
        }

        public override void Destroy()
        {
            // Gives the item back before the cell is torn down. Clearing the field keeps this cell
            // from using an item that it no longer holds.
            API.CommonUI.PushHeroItem(mHeroItem);
            mHeroItem = null;
            base.Destroy();
        }
    }
}
