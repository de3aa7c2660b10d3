namespace Ordovan.GameLogic.Service;

/// <summary>The totals of all armies of the player.</summary>
/// <param name="MaxArmies">The largest number of armies that the player can have.</param>
/// <param name="Reserves">The infantry, cavalry and archers in the reserves of all cities and outposts.</param>
/// <param name="HourlyConsumption">How much crop, wood, metal and stone all soldiers consume per hour.</param>
public sealed record ArmyTotals(int Armies, int MaxArmies, long Soldiers, long[] Reserves, long[] HourlyConsumption)
{
    public static ArmyTotals Calculate()
    {
        var armies = API.DataService.Running<ArmyInfoService>();
        var cities = RedifInfo.GetAll();
        return new(
            armies?.ArmyCount ?? 0,
            API.Role.CreateArmyMaxCount,
            armies?.GetCurrentSoldierCount() ?? 0,
            [.. Recruits.Classes.Select(soldierClass => cities.Sum(city => city.GetReserves(soldierClass).RedifCount))],
            [
                .. TroopCost.ResourceKinds.Select(static kind =>
                    (long)(API.DataService.Running<ResourceInfoService>()?.GetResource(kind)?.mHourConsume ?? 0)
                ),
            ]
        );
    }

    /// <summary>Writes the totals into the bar of a window, as far as it has a place for them.</summary>
    public void Show(SceneObject bar)
    {
        Write("Army", $"{Armies}/{MaxArmies}");
        Write("Power", Wording.Amount(Soldiers));
        foreach (var (name, amount) in (new string[] { "Infantry", "Cavalry", "Archer" }).Zip(Reserves))
            Write(name, Wording.Amount(amount));
        foreach (var (name, amount) in (new string[] { "Corp", "Wood", "Metal", "Stone" }).Zip(HourlyConsumption))
        {
            Write(name, API.UITools.ResCost(amount));
            // Hide resources that the armies don't consume. Crop always stays, because nearly all armies need it.
            if (name != "Corp")
                bar.Transform.Find(name)?.Owner.SetActive(amount != 0);
        }

        void Write(string total, string text) =>
            bar.Transform.Find(total + "/NumText")?.Owner.Get<CText>()?.text = text;
    }
}
