namespace Ordovan.GameLogic.UI;

/// <summary>An effect that a war fort or a beacon can have, or a heading.</summary>
[Layout("WarSelItemCell")]
public sealed class WarSelItemCell : ScrollCellBase
{
    const float TitleHeight = 50;
    const float DetailHeight = 124;

    [Child("Title")]
    SceneObject mTitle = null!;

    [Child("Title/Text")]
    CText mTitleText = null!;

    [Child("Detail")]
    SceneObject mDetail = null!;

    [Child("Detail/Name/Text")]
    CText mName = null!;

    [Child("Detail/Content")]
    CText mContent = null!;

    [Child("Detail/Rest")]
    CText mRest = null!;

    [Child("Detail/BtnSel")]
    CButton mSelect = null!;

    [Child("Detail/BtnSel/Text")]
    CText mSelectText = null!;

    public override void Init()
    {
        base.Init();
        mSelect.Clicked.Add(() =>
        {
            if (m_data is not WarSelItemData { effect: { } effect } row)
                return;
            if (row.IsTooExpensive)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(OrderStock.TooSmall));
            else
                Raise(WarSelPanel.SEL_WAR_WARN_ITEM, effect.EffectID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not WarSelItemData row)
            return;
        mTitle.SetActive(row.effect is null);
        mDetail.SetActive(row.effect is not null);
        if (Transform is CanvasRect box)
            ResetItemSize(box.Size with { Y = row.effect is null ? TitleHeight : DetailHeight });
        mTitleText.text = row.titleName;
        if (row.effect is not { } effect)
            return;
        mName.text = API.Text.GetUIString(effect.Name);
        mContent.text = API.Text.GetUIString(effect.Desc, effect.Params);
        mRest.text = API.Text.GetUIString("UIWar_EffectRest", Wording.Duration(Tolerant.Int(effect.CDTime)));
        mSelect.Interactable = row.IsAvailable;
        mSelect.LooksDisabled = row.IsTooExpensive;
        mSelectText.text = row.IsLevelReached
            ? effect.Consume + API.Text.GetUIString("UIAlliance054") // "orders"
            : API.Text.GetUIString("UI_WarSelPanel05"); // "Upgrade it first"
    }
}

/// <summary>A row of the list: an effect, or the heading above the effects of a level.</summary>
/// <param name="titleName">The heading, or empty for an effect.</param>
/// <param name="IsLevelReached">Whether the building has the level that the effect needs.</param>
public sealed record WarSelItemData(
    string titleName,
    WarEffect? effect = null,
    bool IsAvailable = false,
    bool IsLevelReached = false,
    bool IsTooExpensive = false
) : IRowAbout
{
    object IRowAbout.About => (titleName, effect);
}
