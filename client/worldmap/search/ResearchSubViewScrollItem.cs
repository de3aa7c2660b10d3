/*
 * Fills one row of the search results with a tile's place, distance and holder, looking up the
 * search and the fog anew at each filling, and raises the tile to the window when its button is
 * clicked.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A tile that the search for land has found.</summary>
[Layout("ResearchSubViewScrollItem")]
public sealed class ResearchSubViewScrollItem : ScrollCellBase
{
    [Child("Owner/OwnerName")]
    CText mOwnerName = null!;

    [Child("Alliance/AllianceName")]
    CText mAllianceName = null!;

    [Child("Position/location")]
    CText mLocation = null!;

    [Child("Position/Distance")]
    CText mDistance = null!;

    [Child("BtnGo")]
    CButton mBtnGo = null!;

    [Child("imgSelected")]
    SceneObject mSelected = null!;

    [Child("ResearchedImg")]
    SceneObject mVisited = null!;

    public override void Init()
    {
        base.Init();
        // The handler reads m_data at the click, so it is added once and still works after the row
        // gets another tile.
        mBtnGo.Clicked.Add(() => Raise(ResearchPanel.Go, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ResItem tile)
            return;
        var search = API.DataService.Running<ResearchDataSvr>();
        mSelected.SetActive(Selected);
        mVisited.SetActive(search?.IsVisited(tile.x, tile.y) == true);
        mLocation.text = Wording.Place(tile.x, tile.y);
        // The cast drops the fraction: 3 tiles across and 5 up is 5.83, shown as 5. Without a
        // running search, the home tile is the start.
        mDistance.text = API.Text.GetUIString(
            "UI_Research_14", // "Distance: {0}"
            (int)IntVector2.Distance(new(tile.x, tile.y), search?.Centre ?? WorldSceneService.GetHomeTile())
        );
        var isExplored = ResearchDataSvr.IsExplored(tile);
        // Blank both names in the fog, because the colour below is derived from them and would
        // otherwise hint at the holder.
        var owner = isExplored ? tile.playerName : "";
        var alliance = isExplored ? tile.allianceName : "";
        if (!isExplored)
            mOwnerName.text = API.Text.GetUIString("UI_Research_Fog");
        else if (tile.IsFree)
            mOwnerName.text = API.Text.GetUIString("ResearchSubViewScrollItem1"); // "Free"
        else
            mOwnerName.text = owner;
        // If only an alliance holds the tile, the owner's text is empty and this name alone tells
        // who does.
        mAllianceName.text = alliance;
        var relation = API.MapRelationTools.GetRegionRelationLogic(owner, alliance);
        var relationColor = API.MapRelationTools.GetSceneRelationColor(relation);
        mOwnerName.Color = relationColor;
        mAllianceName.Color = relationColor;
    }
}
