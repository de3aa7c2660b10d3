/*
 * Describes the selected talent for one hero and offers to raise it. Show fills in everything from
 * the talent and the hero that it is given, and keeps both for a later click. The click doesn't
 * change the talent here: it raises an order, which the talent panel forwards and its service
 * sends to the server.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The details of a talent: its effect, the talents that it requires, and the price of the next level.
/// </summary>
[Layout("HeroTalentTreePanel", "UI/Detail")]
public sealed class PointDetailSubUI(SceneObject go) : ISubUI(go)
{
    [Child("Frame")]
    CImage mFrame = null!;

    [Child("Icon")]
    CImage mIcon = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Points")]
    CText mPoints = null!;

    [Child("Desc")]
    CText mDesc = null!;

    [Child("Prefix")]
    CText mPrefix = null!;

    [Child("ConsumePoint")]
    CText mConsumePoint = null!;

    [Child("Amount")]
    CText mAmountTxt = null!;

    [Child("btnUpgrade")]
    CButton mBtnUpgrade = null!;

    General? mGeneral;
    HeroTalent? mTalent;

    public override void OnStart()
    {
        base.OnStart();
        mBtnUpgrade.Clicked.Add(OnClickUpgrade);
    }

    public void Show(General hero, HeroTalent talent)
    {
        mGeneral = hero;
        mTalent = talent;
        mIcon.ChangeSprite(talent.Step.PointIcon);
        // The two grey states are independent: the icon is grey until the first level is learned,
        // the frame while the required talents are missing.
        mIcon.SetGray(talent.Level == 0);
        mFrame.SetGray(!talent.IsOpen);
        mName.text = talent.Name;
        mPoints.text = talent.LevelText;
        mDesc.text = talent.Effect;
        // At the highest level, such as 3 of 3, the requirements, the price and the button all
        // disappear.
        var isMastered = talent.Level >= talent.Step.MaxLevel;
        mPrefix.text = isMastered
            ? ""
            : string.Join(
                "\n",
                talent.Needs.Select(static need =>
                    API.Text.GetUIString(
                        need.Met ? "StaticsFontColorGreen" : "StaticsFontColorRed2",
                        API.Text.GetUIString("HeroTalentTree010", HeroTalent.GetName(need.Talent), need.Level)
                    )
                )
            );
        // Each requirement keeps its own colour. If one of two is met, the other stays red
        // although the talent is open, and this line tells the player why.
        if (!isMastered && talent.Either)
            mPrefix.text += "\n" + API.Text.GetUIString("HeroTalentTree021"); // "One of these is enough"
        // The hero's level is checked before the points, and only one text fits. A hero of level
        // 15 with no points, for a talent that needs level 20, sees only the level.
        var hasLevel = hero.nLevel >= talent.Step.HeroLvLimit;
        var hasPoints = hero.TalentPoint >= talent.Step.ConsumePoint;
        if (isMastered)
            mConsumePoint.text = API.Text.GetUIString("HeroTalentTree019"); // "Mastered"
        else if (!hasLevel)
            mConsumePoint.text = API.Text.GetUIString(
                "StaticsFontColorRed2",
                API.Text.GetUIString("HeroSoldierUnLockPanel_UpgradeLimitNotAchieve", talent.Step.HeroLvLimit)
            );
        else
            mConsumePoint.text = API.Text.GetUIString(
                hasPoints ? "StaticsFontColorGreen" : "StaticsFontColorRed2",
                API.Text.GetUIString("HeroTalentTree018", talent.Step.ConsumePoint) // "Talent points needed: {0}…"
            );
        var price = HeroCosts.GetPrice(talent.Step.ConsumeCapital, hero.nColor);
        mAmountTxt.text = isMastered || price is null ? "" : HeroCosts.FormatPrice(price);
        mBtnUpgrade.Owner.SetActive(!isMastered && hero.InGeneralData);
        // The first check covers the required talents, the hero's level and the points, the second
        // the money. The first is meant only for talents below their highest level; for others the
        // result doesn't matter, as the button is hidden.
        mBtnUpgrade.Interactable = talent.CanBeRaisedBy(hero) && HeroCosts.CanPay(price);
    }

    void OnClickUpgrade()
    {
        if (mTalent is not { } talent || mGeneral is not { } hero)
            return;
        // The free points are looked up by UID in the current records, not in the hero kept by
        // Show, which doesn't follow later changes. The result is null if the hero is no longer
        // found.
        SingleRequest.Send(
            mBtnUpgrade.Owner,
            () => GeneralInfoService.FindByUID(hero.strUID)?.TalentPoint,
            () =>
                Raise(
                    HeroTalentTreePanel.ON_CLICK_UPGRADE,
                    new RaiseTalent
                    {
                        Hero = hero.strUID,
                        Tree = talent.Tree,
                        Talent = talent.Id,
                    }
                )
        );
    }
}
