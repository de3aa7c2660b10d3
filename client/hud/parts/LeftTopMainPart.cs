/*
 * Copies the player's data from API.Role into the labels and images, and opens the lord panel on a
 * click on the portrait. Name and level are followed from OnStart until the part is destroyed, the
 * portrait's properties only while the part is shown.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The part with the player's portrait, name and level.</summary>
[Layout("MainPanel", "LeftTopPart")]
public sealed class LeftTopMainPart : BaseMainPart
{
    const float FrameSize = 104;

    [Child("Role/txtLevel")]
    CText mRoleLevel = null!;

    [Child("Role/Name")]
    CText mRoleName = null!;

    [Child("Role/Head/imgHeadBg/HeadIcon")]
    CButton HeroHead = null!;

    /// <summary>
    /// The same object as HeroHead: that field takes the clicks, this one shows the picture.
    /// </summary>
    [Child("Role/Head/imgHeadBg/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("Role/Head/HeadFrame")]
    CImage mHeadFrame = null!;

    [Child("Role/BlueDiamond")]
    CImage mBlueDiamond = null!;

    [Child("Role/DiamondYear")]
    CImage mDiamondYear = null!;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        Click(HeroHead, static () => API.UIService.Open<LordPanelService>());
        Follow(RolePropertyManager.NAME, ShowNameAndLevel);
        Follow(RolePropertyManager.LEVEL, ShowNameAndLevel);
    }

    public override void OnShow(bool isWorldScene)
    {
        // Must run before Follow, because it ends the subscriptions of the previous showing and
        // makes new ones last until the part is hidden.
        base.OnShow(isWorldScene);
        ShowNameAndLevel();
        string[] portrait =
        [
            RolePropertyManager.PHOTOID,
            RolePropertyManager.HEADIMAGE,
            RolePropertyManager.BJ_IsYear,
            RolePropertyManager.BJ_Level,
            RolePropertyManager.BJ_Type,
        ];
        // ShowPortrait has no other caller, so the first drawing after each OnShow depends on
        // "now: true".
        foreach (var property in portrait)
            Follow(property, ShowPortrait, now: true);
    }

    void ShowNameAndLevel()
    {
        mRoleLevel.text = API.Role.Level.ToString();
        mRoleName.text = API.Role.Name;
    }

    /// <summary>
    /// Redraws the whole portrait whichever of the five properties changed.
    /// </summary>
    void ShowPortrait()
    {
        var role = API.Role;
        API.UITools.SetPortrait(mHeadIcon, role.RoleIconID);
        API.UITools.SetHeadFrame(mHeadFrame, role.HeadFrame, FrameSize);
        API.UITools.ShowMember(mBlueDiamond, mDiamondYear, role.BjType, role.BJLevel, role.BJIsYear);
    }
}
