namespace Ordovan.GameLogic.UI;

/// <summary>A line of a description: a heading, or a text below it.</summary>
public abstract class TextLine(TextLine.Type type, string content) : IRowAbout
{
    /// <summary>Whether a line is a heading or normal text.</summary>
    public enum Type
    {
        Title = 0,

        /// <summary>A text below a heading.</summary>
        Desc = 1,
    }

    public Type type { get; } = type;
    public string content { get; } = content;
    object IRowAbout.About => (type, content);
}

/// <summary>A line about the effect of a medal.</summary>
public sealed class CollectionsPropData(string configId, TextLine.Type type, string content) : TextLine(type, content)
{
    public string configID { get; } = configId;
}

/// <summary>A list row whose height fits its text.</summary>
public abstract class TextLineCell : ScrollCellBase
{
    [Child("Title")]
    CText mTitleTxt = null!;

    [Child("content")]
    CText mDescText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not TextLine line)
            return;
        mTitleTxt.Owner.SetActive(line.type == TextLine.Type.Title);
        mDescText.Owner.SetActive(line.type == TextLine.Type.Desc);
        (line.type == TextLine.Type.Title ? mTitleTxt : mDescText).text = line.content;
    }
}

/// <summary>A line about the effect of a single medal.</summary>
[Layout("TextLineCell")]
public sealed class Coll_Detai_PropScrollCellClass : TextLineCell;

/// <summary>A line about medals. Lines about an effect have the medal's icon, which opens the medal.</summary>
[Layout("MedalLineCell")]
public sealed class Coll_Total_PropScrollCellClass : TextLineCell
{
    [Child("PropItem")]
    PropItemBase mPropItem = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        mPropItem.Owner.SetActive(value is CollectionsPropData { type: TextLine.Type.Desc });
        if (value is not CollectionsPropData { type: TextLine.Type.Desc } medal)
            return;
        mPropItem.Init(OnClickPropItem);
        mPropItem.SetData(medal.configID, amount: 0);
        mPropItem.SetOnlyShowIcon(true);
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }

    void OnClickPropItem()
    {
        if (
            API
                .DataService.Running<MaterialInfoService>()
                ?.GetMaterialCard((m_data as CollectionsPropData)?.configID) is
            { } card
        )
            API.UIService.Open<ItemUsePanelService>(new ItemUsePanelService.Arguments(card));
    }
}
