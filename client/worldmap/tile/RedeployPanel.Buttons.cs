using static Ordovan.GameLogic.UI.RedeployButtonStyle;

namespace Ordovan.GameLogic.UI;

// The buttons of the card: what the conditions of the commands ask about the clicked place, and how the buttons of the
// possible commands are shown.
public sealed partial class RedeployPanel
{
    [Child("UI/SubGo/btns/Button")]
    CButton mFirst = null!;

    [Child("UI/SubGo/btns/Button2")]
    CButton mButtonItem = null!;

    readonly List<CButton> buttons = [];

    /// <summary>The commands of the visible buttons, from top to bottom.</summary>
    List<RedeployButtonStyle> offeredCommands = [];

    /// <summary>The player's fields.</summary>
    List<PlayerGridInfo> ownFields = [];

    int ownFieldCount;

    /// <summary>The commands that a war fort nearby adds to the tile card. This server sends none.</summary>
    RedeployButtonStyle[] warFortOrders = [];

    PlayerGridInfo? OwnField =>
        mTile is { } tile ? ownFields.Find(land => land.EqualCoord(tile.dataX, tile.dataY)) : null;

    /// <summary>The player's building on the clicked tile, or null. Cities don't count.</summary>
    PersonalBuildRecordData? OwnEstate =>
        mBuildInfo is { } build
            ? API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(build.ServerX, build.ServerY)
            : null;

    /// <summary>The building on the clicked tile if it belongs to the player, or null.</summary>
    WorldBuildInfo? OwnBuilding => mBuildInfo is { } city && city.PlayerUID == API.Role.UniqueId ? city : null;

    /// <summary>
    /// The city on the clicked tile if the player can ask for a truce for it, or null. It must be their own or, for an
    /// officer, one of their alliance.
    /// </summary>
    WorldBuildInfo? TruceCity =>
        OwnBuilding
        ?? (
            mBuildInfo is { PlayerUID.Length: > 0 } city
            && IsOwnAlliance(city.AllianceName)
            && HasRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD)
                ? city
                : null
        );

    /// <summary>
    /// Whether armies can sweep the clicked place. Settings decide about cities and about the land of alliances.
    /// Wonders can't be swept during the peace of the first era.
    /// </summary>
    bool CanSweep =>
        mBuildInfo is { } city
            ? IsSwitchedOn("OpenFamousCitySaoDang") && !(IsPeace && city.isWonder())
            : mTile is { resId: > 0 } land && (!IsForAlliances(land) || IsSwitchedOn("OpenGoldSaoDang"));

    /// <summary>
    /// Whether an attack is possible, at least for armies that march from a fort and so can go farther.
    /// </summary>
    bool CanAttack =>
        IsAllowed(TileState.GRID_STATUS_BATTLE)
        || mTileDetailInfo?.strBarrier is MarchRefusals.TooFar or MarchRefusals.NeedsFort;

    /// <summary>Returns whether the server allows this action, according to the tile's details.</summary>
    bool IsAllowed(TileState action) => mTileDetailInfo?.EnableTileFun(action) == true;

    /// <summary>Requests the tile's details again after something has changed what the player can do there.</summary>
    public void RefreshDetails()
    {
        if (mTile is { } tile)
            Helper.worldTileCache.RequestTileDedailInfo(tile.dataX, tile.dataY);
    }

    /// <summary>Sets the player's fields, and updates the commands that depend on them.</summary>
    public void ShowLand(List<PlayerGridInfo> fields)
    {
        ownFields = fields;
        if (mTileDetailInfo is { } detail)
        {
            var isOwn = OwnField is not null;
            var wasOwn = detail.strOwnerName == API.Role.Name;
            var hasNewHolder = mBuildInfo is null && isOwn != wasOwn;
            // New land elsewhere can bring this tile within reach of the player's armies.
            if (hasNewHolder || ownFieldCount != fields.Count)
                RefreshDetails();
        }
        ownFieldCount = fields.Count;
        ShowCommands();
    }

    /// <summary>
    /// Not in use with this server: adds the orders that a war fort allows at the clicked place, to attack or to
    /// defend.
    /// </summary>
    public void OnHasWarFort(WarFortNearby fort)
    {
        if (!fort.Exists)
            return;
        warFortOrders = fort.CanAttack ? [Battle, GroupAttack] : [GroupDefense];
        ShowCommands();
    }

    // ---------- buttons

    void StartCommands()
    {
        AddButton(mFirst);
        AddButton(mButtonItem);
    }

    void AddButton(CButton button)
    {
        var index = buttons.Count;
        buttons.Add(button);
        button.Clicked.Add(() =>
        {
            // Run the command that the button shows at the moment.
            if (mTile is not null && index < offeredCommands.Count)
                commands[offeredCommands[index]].Execute(this);
        });
    }

    public void ShowRights()
    {
        RequestCityOptions();
        ShowCommands();
    }

    /// <summary>Shows a button for each command that is possible now.</summary>
    void ShowCommands()
    {
        offeredCommands = mTile is null
            ? []
            :
            [
                .. GetButtons(GetShowType(mTile, mTileInfo))
                    .Union(warFortOrders)
                    .Where(button => commands.GetValueOrDefault(button)?.IsOffered(this) == true),
            ];
        while (buttons.Count < offeredCommands.Count)
            AddButton(EngineObject.Copy(mButtonItem.Owner, mButtonItem.Transform.Parent).Get<CButton>()!);
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].Owner.SetActive(i < offeredCommands.Count);
            if (i < offeredCommands.Count)
                ShowCommand(buttons[i], offeredCommands[i]);
        }
        FitCommands();
    }

    void ShowCommand(CButton button, RedeployButtonStyle command)
    {
        if (Tables.Get<RedeployButtonSerializer>()?.GetButtonInfoById((int)command) is not { } row)
            return;
        var name = $"Button_{row.ID}";
        // Forget the click if the button now has another command, so that a double-click doesn't undo the first one.
        if (button.Owner.Name != name)
            Pointers.CancelTaps(button.Owner);
        button.Owner.Name = name;
        button.LooksDisabled =
            command == ThrowTone && catapult is not { Result: ThrowToneErrCode.CATE_SUCCEED }
            || command == ForceAttack && TargetHasTruce;
        button.Transform.Find("Icon")!.Owner.Get<CImage>()!.ChangeSprite(row.Icon);
        button.Transform.Find("Text")!.Owner.Get<CText>()!.text = API.Text.GetUIString(row.Name);
    }

    /// <summary>
    /// Makes the buttons smaller if there are many, as for the player's own cities. They then end above the tasks and
    /// the icon of a fight. If there are even more, the buttons become so narrow that they fit beside that icon.
    /// </summary>
    void FitCommands()
    {
        const float buttonHeight = 55;
        const float gap = 5;
        const float maxHeight = 330;
        const float heightAboveIcon = 390;
        const float heightBesideIcon = 440;
        const int minButtonsBesideIcon = 10;
        var height = Math.Max(maxHeight, offeredCommands.Count * buttonHeight - gap);
        mCommands.Size = mCommands.Size with { Y = height };
        mCommands.LocalScale = new(
            Math.Min(1, (offeredCommands.Count < minButtonsBesideIcon ? heightAboveIcon : heightBesideIcon) / height)
        );
        PlaceCommands();
    }
}
