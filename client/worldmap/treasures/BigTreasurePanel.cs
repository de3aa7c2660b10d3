/*
 * Fills the window of a great treasure from two table rows, one for the treasure and one for its
 * type. OnShow takes the ids from the Arguments in the store, and ShowTreasure looks up the rows
 * and passes the common part to Show of the base class. The fields row and hasWalls keep what the
 * overridden properties need afterwards. UpdateTileDetail then replaces the plain number of shares
 * with a count of those taken.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window of a great treasure, which several players can share.</summary>
[Layout("BigTreasurePanel")]
public sealed class BigTreasurePanel : FoundTreasurePanel
{
    [Child("Area/CText")]
    CText mTitle = null!;

    [Child("Area/NpcInfo/RewardDesc")]
    CText mPeople = null!;

    /// <summary>
    /// Null until a treasure is found in the table; GuardArmy, Tip and ShowPeople then fall back to
    /// 0, an empty text and a hidden label.
    /// </summary>
    DBigTreasureInfo? row;
    bool hasWalls;

    public override int GuardArmy =>
        row is null ? 0 : DSerMgr.Ins.GetCityNpcRandConfigId((int)CityType.CONF_CITY_TYPE_BIG_TREASURE, row.Level);

    public override void OnShow(VarStore? varStore)
    {
        // Runs before the base method, so that row and hasWalls are already set when that one
        // starts.
        if (varStore?.Get<BigTreasurePanelService.Arguments>() is { } treasure)
            ShowTreasure(treasure);
        base.OnShow(varStore);
    }

    void ShowTreasure(BigTreasurePanelService.Arguments treasure)
    {
        row = Tables.Get<DBigTreasureSerializer>()?.GetBigTreasureInfo(treasure.Id);
        if (row is null || Tables.Get<DBigTreasureTypeSer>()?.GetInfoByTreasureType(treasure.Type) is not { } type)
            return;
        hasWalls = type.ShowDur > 0;
        mTitle.text = API.Text.GetUIString(type.TypeName);
        Show(
            new(
                treasure.X,
                treasure.Y,
                type.Name,
                row.Level,
                DBigTreasureInfo.Desc(type.Type),
                row.DropID,
                MapSprites.GetBuilding(CityType.CONF_CITY_TYPE_BIG_TREASURE)
            )
        );
        mPeople.Owner.SetActive(row.AwardCount > 0);
        // "{0}: {1} players can share it."
        mPeople.text = API.Text.GetUIString("UI_BigTreasure_02", API.Text.GetUIString(type.Name), row.AwardCount);
    }

    public override void UpdateTileDetail(TileDetailInfo detail)
    {
        base.UpdateTileDetail(detail);
        ShowPeople(detail.SharesTaken);
    }

    protected override bool AllowsGroups => true;
    protected override bool HasWalls => hasWalls;

    /// <summary>The text about the daily limit for treasures of this sort. Empty if there is none.</summary>
    protected override string Tip
    {
        get
        {
            if (row is not { CDType: var sort })
                return "";
            if (sort == GreatTreasures.OnePerDay)
                return API.Text.GetUIString("UI_BigTreasureAvailable5"); // "You can take this one."
            var taken = API.Role.CountGreatTreasures(sort);
            var limit = GreatTreasures.MaxSharesPerDay(sort);
            // The sort is part of the text key: for sort 2 with a limit of 3, one taken gives
            // "UI_BigTreasureAvailable2", and three taken give "UI_BigTreasureNoAvailable2".
            var key = taken < limit ? $"UI_BigTreasureAvailable{sort}" : $"UI_BigTreasureNoAvailable{sort}";
            return API.Text.GetUIString(key, taken, limit);
        }
    }

    void ShowPeople(int taken)
    {
        // Without a row or shares the label is hidden. The count is capped, so 12 taken of 10
        // reads as 10 of 10.
        var maxPeople = row?.AwardCount ?? 0;
        mPeople.Owner.SetActive(maxPeople > 0);
        mPeople.text = API.Text.GetUIString("UI_TreasurePeopleAmount", Math.Min(taken, maxPeople), maxPeople);
    }
}
