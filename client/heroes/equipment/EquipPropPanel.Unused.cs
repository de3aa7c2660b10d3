namespace Ordovan.GameLogic.UI;

/// <summary>Not in use: the effects of a piece of equipment, which the player doesn't have to own.</summary>
[Layout("EquipPropPanel")]
public sealed class EquipPropPanel : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Name")]
    CText mName = null!;

    [Child("UI/HeroItem")]
    PropItemBase mHeroItem = null!;

    [Child("UI/Detail/PropScroll")]
    LoopVerticalScrollRect mPropScroll = null!;

    [Child("UI/Tip")]
    CText mTipText = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mPropScroll.SetCellClass<EquipDetailCell>();
    }

    /// <summary>Shows the effects of a piece of equipment.</summary>
    /// <param name="varStore">The piece, as a card or as an item in the bag.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var id = varStore?.Get<object>() switch
        {
            MaterialCard card => card.strID,
            General card => card.strID,
            _ => null,
        };
        if (id is null)
        {
            Close();
            return;
        }
        mName.text = API.Text.GetNameString(id);
        mHeroItem.Init();
        mHeroItem.SetData(id, 0);
        mHeroItem.SetOnlyShowIcon(true);
        mTipText.text = Tables.Get<DEquipmentEffectSer>()?.GetByID(id) is { } effect
            ? API.Text.GetUIString("UI_Equip17", effect.WearLevel) // "Heroes can wear this from level {0}."
            : "";
        mPropScroll.Fill(EquipDetailData.About(id));
    }

    public override void OnDestroy()
    {
        mHeroItem?.Destroy();
        base.OnDestroy();
    }
}
