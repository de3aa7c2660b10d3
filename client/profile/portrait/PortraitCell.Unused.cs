namespace Ordovan.GameLogic.UI;

/// <summary>Not in use: the data of a hero, who can belong to another player.</summary>
/// <param name="RankLevel">The number of stars.</param>
/// <param name="redRankLevel">How many of the stars are red.</param>
/// <param name="soilderTypeIcon">The name of the sprite for the soldier type.</param>
/// <param name="mIsSameMainRole">Whether the hero belongs to the player. The owner's name is then left out.</param>
public sealed record PortraitFrame(
    string GeneralId,
    int Level,
    int RankLevel,
    int redRankLevel,
    int TeamNum,
    string soilderTypeIcon,
    string mRoleName,
    string mAlianceName,
    bool mIsSameMainRole
);

/// <summary>Not in use. A hero with level, stars, soldiers and owner.</summary>
[Layout("PortraitCell")]
public sealed class PortraitCell(SceneObject go) : ISubUI(go)
{
    static readonly Color red = new(1, 0.3f, 0.25f);

    [Child("name")]
    CText mName = null!;

    [Child("lvl")]
    CText mLvl = null!;

    [Child("teamNum")]
    CText mTeamNum = null!;

    [Child("portrait")]
    CPhotoImage mIcon = null!;

    [Child("type")]
    CImage mSoilderIcon = null!;

    [Child("stars")]
    SceneObject mStarFather = null!;

    [Child("namenode")]
    SceneObject mNameNode = null!;

    [Child("namenode/roleName")]
    CText mlbRoleName = null!;

    [Child("namenode/AlianceName")]
    CText mlbAlianceName = null!;

    public override void Open(VarStore? store)
    {
        base.Open(store);
        if (store?.Get<PortraitFrame>() is not { } portrait)
            return;
        mName.text = API.Text.GetNameString(portrait.GeneralId);
        mLvl.text = API.Text.GetUIString("UI_Level", portrait.Level);
        mTeamNum.text = portrait.TeamNum.ToString();
        mIcon.SetTexture(API.UITools.GetHeroPath(portrait.GeneralId));
        mSoilderIcon.ChangeSprite(portrait.soilderTypeIcon);
        ShowStarInfo(portrait);
        ShowRoleName(portrait);
    }

    void ShowStarInfo(PortraitFrame portrait)
    {
        var stars = mStarFather.Transform;
        for (var i = 0; i < stars.Count; i++)
        {
            var star = stars[i].Owner;
            star.SetActive(i < portrait.RankLevel);
            // Colour the first stars red. If all stars of the row would be red, leave them white.
            if (star.Get<CImage>() is { } picture)
                picture.Color = portrait.redRankLevel < stars.Count && i < portrait.redRankLevel ? red : Colors.White;
        }
    }

    void ShowRoleName(PortraitFrame portrait)
    {
        mNameNode.SetActive(!portrait.mIsSameMainRole);
        mlbRoleName.text =
            portrait.mRoleName.Length > 0 ? portrait.mRoleName : API.Text.GetUIString("UIBattleReport_Shoujun");
        mlbAlianceName.text = portrait.mAlianceName;
        mlbAlianceName.Owner.SetActive(portrait.mAlianceName.Length > 0);
    }

    // ---------- not in use

    public static HeroInfo? GetHeroInfoById(string heroId) => Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(heroId);
}
