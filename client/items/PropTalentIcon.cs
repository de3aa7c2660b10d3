namespace Ordovan.GameLogic.UI;

/// <summary>
/// The icon of a talent that heroes learn from a book. Unless another action is set, a click shows the talent's
/// description.
/// </summary>
[Layout("TalentIconItem")]
public sealed class PropTalentIcon : Component
{
    [Child("Mask/Bg")]
    CRawImage mTalentBG = null!;

    [Child("Mask/Icon")]
    CRawImage mTalentIconImg = null!;

    [Child("Mask/Icon")]
    CButton mTalentBtn = null!;

    [Child("Count")]
    SceneObject mCount = null!;

    [Child("Count/Text")]
    CText mCountText = null!;

    [Child("ResName")]
    CText mTalentName = null!;

    string mStrID = "";

    /// <summary>Sets the action for a click, or the talent's description if it is null. Always returns true.</summary>
    public bool Init(Action? call)
    {
        Layouts.Bind(this, Owner);
        mTalentBtn.Clicked.Clear();
        mTalentBtn.Clicked.Add(call ?? OnShowPropDetail);
        return true;
    }

    public void ShowName(bool shown) => mTalentName.Owner.SetActive(shown);

    public void ShowCount(string count)
    {
        mCount.SetActive(count.Length > 0);
        mCountText.text = count;
    }

    public void SetNameWidth(float width) => mTalentName.Box.SizeDelta = mTalentName.Box.SizeDelta with { X = width };

    public void SetData(string strID) => SetData(DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(strID));

    public void SetData(DSuperItemInfo? superItemInfo)
    {
        if (superItemInfo is not { } row)
            return;
        mStrID = row.ID;
        API.UITools.SetRawImage(mTalentIconImg, ResourceDefine.HeroTalentTreeIconPath, row.Icon);
        API.UITools.SetRawImage(mTalentBG, ResourceDefine.HeroTalentTreeIconPath, row.ImgBg);
        mTalentName.text = API.Text.GetNameString(row.Name);
    }

    public void OnShowPropDetail()
    {
        if (Tables.Get<DFreeTalentItemSer>()?.GetByID(mStrID) is { } talent)
            API.UIService.Open<ItemDetailPanelService>(new ItemDetailPanelService.Arguments(talent));
    }

    public void Destroy() => EngineObject.Destroy(Owner);
}
