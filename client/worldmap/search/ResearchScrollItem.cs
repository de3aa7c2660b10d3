namespace Ordovan.GameLogic.UI;

/// <summary>A kind of land that the player can search for.</summary>
[Layout("ResearchScrollItem")]
public sealed class ResearchScrollItem : ScrollCellBase
{
    /// <summary>Raised with the table row of the kind of land that was clicked.</summary>
    public const int Chosen = 20001;

    [Child("BtnType")]
    CButton mBtnType = null!;

    [Child("BtnType/imgSelected")]
    SceneObject mSelected = null!;

    [Child("BtnType/icon")]
    CRawImage mIcon = null!;

    [Child("BtnType/Text")]
    CText mName = null!;

    public override void Init()
    {
        base.Init();
        mBtnType.Clicked.Add(() => Raise(Chosen, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DResourceSearchInfo kind)
            return;
        mSelected.SetActive(Selected);
        API.UITools.SetRawImage(mIcon, ResourceDefine.ItemIcon, kind.Icon);
        mName.text = API.Text.GetUIString(Tables.Get<ResourcesIconSerializer>()?.GetRes(kind.ResType)?.Name ?? "");
    }
}
