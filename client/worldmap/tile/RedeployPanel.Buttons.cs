namespace Ordovan.GameLogic.UI;

// The buttons of the card. TileButtons decides which of them are shown, TileCommands what they do.
public sealed partial class RedeployPanel
{
    [Child("UI/SubGo/btns/Button")]
    CButton mFirst = null!;

    [Child("UI/SubGo/btns/Button2")]
    CButton mButtonItem = null!;

    readonly List<CButton> buttons = [];

    /// <summary>The commands of the visible buttons, from top to bottom.</summary>
    List<TileCommand> commands = [];

    int ownFieldCount;

    /// <summary>
    /// The packed coordinate of the building for which <see cref="RequestCityOptions"/> was last called, or null. A
    /// building can become known later than its tile.
    /// </summary>
    uint? requestedCity;

    void AddButton(CButton button)
    {
        var index = buttons.Count;
        buttons.Add(button);
        button.Clicked.Add(() =>
        {
            // Run the command that the button shows at the moment.
            if (place is not null && index < commands.Count)
                new TileCommands(this, place).Execute(commands[index]);
        });
    }

    /// <summary>Shows a button for each command that is possible now.</summary>
    void ShowCommands()
    {
        commands = place is null ? [] : TileButtons.For(place);
        while (buttons.Count < commands.Count)
            AddButton(EngineObject.Copy(mButtonItem.Owner, mButtonItem.Transform.Parent).Get<CButton>()!);
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].Owner.SetActive(i < commands.Count);
            if (i < commands.Count)
                ShowCommand(buttons[i], commands[i]);
        }
        FitCommands();
    }

    void ShowCommand(CButton button, TileCommand command)
    {
        if (Tables.Get<RedeployButtonSerializer>()?.GetButtonInfoById((int)command) is not { } row)
            return;
        var name = $"Button_{row.ID}";
        // Forget the click if the button now has another command, so that a double-click doesn't undo the first one.
        if (button.Owner.Name != name)
            Pointers.CancelTaps(button.Owner);
        button.Owner.Name = name;
        button.LooksDisabled = TileButtons.LooksDisabled(command, place!);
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
        var height = Math.Max(maxHeight, commands.Count * buttonHeight - gap);
        mCommands.Size = mCommands.Size with { Y = height };
        mCommands.LocalScale = new(
            Math.Min(1, (commands.Count < minButtonsBesideIcon ? heightAboveIcon : heightBesideIcon) / height)
        );
        PlaceCommands();
    }

    // ---------- changes that allow or forbid commands

    public void ShowRights()
    {
        RequestCityOptions();
        ShowCommands();
    }

    /// <summary>Updates the commands after the player's land, cities or estates have changed.</summary>
    public void ShowLand()
    {
        var fieldCount = API.DataService.Running<PlayerGridInfoService>()?.GridAmount ?? 0;
        if (place is { Detail: { } detail })
        {
            var hasNewHolder = place.Building is null && place.OwnField is not null != (detail.Holder == API.Role.Name);
            // New land elsewhere can bring this tile within reach of the player's armies.
            if (hasNewHolder || ownFieldCount != fieldCount)
                RefreshDetails();
        }
        ownFieldCount = fieldCount;
        ShowCommands();
    }

    /// <summary>Requests the tile's details again after something has changed what the player can do there.</summary>
    public void RefreshDetails()
    {
        if (place is not null)
            Helper.worldTileCache.RequestTileDedailInfo(place.Tile.dataX, place.Tile.dataY);
    }

    /// <summary>Requests the effects at the place, and what the alliance can do there.</summary>
    public void RequestPlaceInfo()
    {
        // A building site has no effects yet.
        if (place is { IsBuildingOfAlliance: true, Building: { Level: > 0 } building })
            API.DataService.Running<TileBuffDataSvr>()
                ?.QueryTileBuff(building.ServerX, building.ServerY, building.CityType);
        RequestCityOptions();
    }

    /// <summary>
    /// Asks the server about stratagems, the catapult and the release of this city, as far as the player's rights allow
    /// it.
    /// </summary>
    public void RequestCityOptions()
    {
        if (place is null)
            return;
        place = place with { Catapult = null, ReleaseChoice = null };
        requestedCity = place.Building?.Coord;
        if (place.Building is not { AllianceName.Length: > 0 } city || API.Role.GuildName.Length == 0)
            return;
        var isOurs = place.IsBuildingOfAlliance;
        if (!isOurs || city.IsAtWar)
            API.DataService.Running<StratagemDataService>()?.AskStratagemState(city.ServerX, city.ServerY);
        if (city.CityType == CityType.CONF_CITY_TYPE_S)
            return;
        if (!isOurs && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD))
            RedeployPanelService.AskAboutCatapult(place.Position);
        else if (isOurs && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP))
            RedeployPanelService.AskAboutRelease(place.Position);
    }

    /// <summary>
    /// Updates the window when the stratagems at the city have arrived. The card can grow, and a direct attack can
    /// become possible.
    /// </summary>
    public void OnStratagems()
    {
        var oldCardHeight = mCard.Size.Y;
        ShowTips();
        ShowCommands();
        if (mCard.Size.Y > oldCardHeight)
            anchor.SetOnSettled(MoveIntoView);
    }

    public void OnCatapult(CatapultState state)
    {
        // Ignore the answer if the player looks at another city by now.
        if (place is not { Building: not null } || new IntVector2(state.X, state.Y) != place.Position)
            return;
        place = place with { Catapult = state };
        ShowCommands();
    }

    public void OnReleaseChoice(ReleaseChoice choice)
    {
        // Ignore the answer if the player looks at another city by now.
        if (place is not { Building: not null } || new IntVector2(choice.X, choice.Y) != place.Position)
            return;
        place = place with { ReleaseChoice = choice };
        ShowCommands();
    }

    /// <summary>
    /// Updates how much the alliance has of its currency "orders". Members can earn and spend it while the player looks
    /// at a city.
    /// </summary>
    public void OnOrders(int orders)
    {
        if (place is { Catapult: { } catapult })
            place = place with { Catapult = catapult with { Orders = orders } };
        if (place is { ReleaseChoice: { } choice })
            place = place with { ReleaseChoice = choice with { Orders = orders } };
    }

    /// <summary>
    /// Not in use with this server: adds the commands that a war fort allows at the clicked place, to attack or to
    /// defend.
    /// </summary>
    public void OnHasWarFort(WarFortNearby fort)
    {
        if (place is null || !fort.Exists)
            return;
        place = place with
        {
            MarchesFromWarFort = fort.CanAttack
                ? [TileCommand.Attack, TileCommand.AttackTogether]
                : [TileCommand.DefendTogether],
        };
        ShowCommands();
    }
}
