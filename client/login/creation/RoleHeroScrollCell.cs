namespace Ordovan.GameLogic.UI;

/// <summary>A hero whose portrait a new role can use.</summary>
/// <param name="heroID">The number that is sent to the server.</param>
/// <param name="areaNameType">The kind of random names that suits the hero.</param>
public sealed record RoleHeroCellData(string generalID, int heroID, int areaNameType, int index);

/// <summary>A hero in the choice of portraits for a new role.</summary>
[Layout("RoleHeroScrollCell")]
public sealed class RoleHeroScrollCell : ScrollCellBase
{
    [Child("Mask/Head")]
    CPhotoImage mHeadIcon = null!;

    [Child("Name")]
    CText mHeroNameTxt = null!;

    [Child("Bg")]
    CButton mBgBtn = null!;

    [Child("Select")]
    CImage mSelectGo = null!;

    RoleHeroCellData? mData;

    public override void Init()
    {
        base.Init();
        mBgBtn.Clicked.Add(OnSelItem);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mData = value as RoleHeroCellData;
        if (mData is null || DSerMgr.Ins.SuperItemSer?.GetHeroInfoByHeroId(mData.generalID) is not { } card)
            return;
        mHeadIcon.SetTexture(API.UITools.GetHeroPath(mData.generalID));
        mHeroNameTxt.text = API.Text.GetNameString("HeroSuit_" + card.CharacterSuitID);
        mSelectGo.Owner.SetActive(Selected);
    }

    public override void Destroy()
    {
        mBgBtn.Clicked.Remove(OnSelItem);
        base.Destroy();
    }

    void OnSelItem() => Raise(CreatPowerPanel.SelectHeroEvent, mData);
}
