namespace Ordovan.GameLogic.UI;

/// <summary>
/// A place that the search has found. A click on its name shows it on this map, and one on its coordinates goes to the
/// tile itself.
/// </summary>
[Layout("SearchResultCell")]
public sealed class WorldMapSearchCell : ScrollCellBase
{
    /// <summary>Raised with the search result when the player wants to go there on the world map.</summary>
    public const int ON_CLICK_POS = 12345;

    /// <summary>Raised with the search result when the player wants to see it on this map.</summary>
    public const int ON_CLICK_NAME = 12346;

    [Child("Name")]
    CButton mNameBtn = null!;

    [Child("Name/Text")]
    CText mNameTxt = null!;

    [Child("PosTxt")]
    CButton mPosBtn = null!;

    [Child("PosTxt/Text")]
    CText mPosTxt = null!;

    public override void Init()
    {
        base.Init();
        mNameBtn.Clicked.Add(() => Raise(ON_CLICK_NAME, m_data));
        mPosBtn.Clicked.Add(() => Raise(ON_CLICK_POS, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not MapTools.MapSearchData place)
            return;
        mNameTxt.text = place.strName;
        mPosTxt.text = Wording.Place(place.nPos.x, place.nPos.y);
    }
}
