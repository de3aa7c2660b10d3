namespace Ordovan.GameLogic.UI;

/// <summary>A portrait that the player may choose.</summary>
/// <param name="general">Whose it is; null for one that everybody has.</param>
public sealed record PortraitGeneral(HeroInfo? general, bool isHave, int headId, string HeadIcon, int Color)
{
    public bool Selected { get; set; }
}

static class PortraitCells
{
    public const int Select = 1001;
}

[Layout("PortraitTopCell")]
public sealed class PortraitTopCell : ScrollCellBase
{
    [Child("BG/Head")] CImage photo = null!;
    [Child("Frame")] CButton frame = null!;

    public override void Init()
    {
        base.Init();
        frame.Clicked.Add(() => DispatchEvent(new BubbleEvent(PortraitCells.Select, VarStores.Of(m_data))));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PortraitGeneral portrait) return;
        API.UITools.SetPortrait(photo, portrait.headId);
        frame.Interactable = !portrait.Selected;
    }
}

/// <summary>A hero that the player never had is grey, and says when tapped how to win him.</summary>
[Layout("PortraitBottomCell")]
public sealed class PortraitBottomCell : ScrollCellBase
{
    [Child("BG/Head")] CPhotoImage photo = null!;
    [Child("Frame")] CButton frame = null!;

    public override void Init()
    {
        base.Init();
        frame.Clicked.Add(() => DispatchEvent(new BubbleEvent(PortraitCells.Select, VarStores.Of(m_data))));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PortraitGeneral portrait) return;
        photo.SetTexture(API.UITools.GetHeroPath(portrait.HeadIcon));
        photo.SetGray(!portrait.isHave);
        frame.Interactable = !portrait.Selected;
    }
}
