namespace Ordovan.GameLogic.UI;

/// <summary>A buff in the list. The first one of each group also shows the group's title, and is taller.</summary>
[Layout("LordBuffCell")]
public sealed class LordBuffCell : ScrollCellBase
{
    const float TitleHeight = 39;
    const float TextsHeight = 52;

    /// <summary>The distance of the name from the top of a cell without a title.</summary>
    const float NameTop = 15;

    /// <summary>The distance of the description from the top of a cell without a title.</summary>
    const float DescriptionTop = 44;

    /// <summary>How much lower the name and the description are in a cell with a title.</summary>
    const float TitleOffset = 38;

    [Child("buffName")]
    CText mlbBuffName = null!;

    [Child("buffDetail")]
    CText mlbBuffDes = null!;

    [Child("TilePart")]
    SceneObject mTitlePart = null!;

    [Child("TilePart/Tile")]
    CText mbuffTitle = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not LordBuffInfo { bufferInfo: var buff, showTitle: var hasTitle })
            return;
        mlbBuffName.text = API.Text.GetBuffString(buff.Name);
        mlbBuffDes.text = API.Text.GetBuffString(buff.BuffDes);
        mTitlePart.SetActive(hasTitle);
        if (hasTitle)
            mbuffTitle.text = API.Text.GetUIString("BuffType_Name" + buff.BuffType);
        var offset = hasTitle ? TitleOffset : 0;
        mlbBuffName.Box.AnchoredPosition = mlbBuffName.Box.AnchoredPosition with { Y = -NameTop - offset };
        mlbBuffDes.Box.AnchoredPosition = mlbBuffDes.Box.AnchoredPosition with { Y = -DescriptionTop - offset };
        var height = mlbBuffDes.PreferredHeight;
        mlbBuffDes.Box.Size = mlbBuffDes.Box.Size with { Y = height };
        ResetItemSize(((CanvasRect)Transform).Size with { Y = height + TextsHeight + (hasTitle ? TitleHeight : 0) });
    }
}
