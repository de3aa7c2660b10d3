using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Saved armies. Players can save which heroes an army has, and put it together again in a city with room for an army.
/// </summary>
sealed class SavedArmyFeature : IFeature
{
    const int MaxSaved = 30;

    /// <summary>Returns the name of the column with the hero at a position of a saved army.</summary>
    static string HeroColumn(int position) => $"hero {position}";

    public void Register(Router router)
    {
        router.On<SaveArmy>(SavedArmyOrders.Save, OnSave);
        router.On<string>(SavedArmyOrders.Delete, static (session, id) =>
        {
            if (session.Role.SavedArmies.Find(saved => saved.FormationUid == id) is { } saved)
                saved.Table.Remove(saved);
        });
        router.On<LoadSavedArmy>(SavedArmyOrders.Load, OnLoad);
    }

    /// <summary>Returns the heroes of a saved army whom the player still has, with their positions.</summary>
    static List<(int Position, Hero Hero)> HeroesOf(Session session, SavedArmy saved) =>
        [
            .. Enumerable
                .Range(ArmyRules.Leader, ArmyRules.MaxHeroes)
                .Select(position =>
                    (Position: position, Hero: Heroes.Of(session.Me, saved.GetText(HeroColumn(position)))!)
                )
                .Where(static place => place.Hero is not null),
        ];

    static void OnSave(Session session, SaveArmy order)
    {
        var savedArmies = session.Role.SavedArmies;
        var name = order.Name.Trim();
        var army = Armies.Of(session.Me, order.Army);
        // Delete saved armies whose heroes have all left: clients don't show them, but they would count towards the
        // limit.
        foreach (var abandoned in savedArmies.Where(saved => HeroesOf(session, saved).Count == 0).ToList())
            savedArmies.Remove(abandoned);
        if (!PlayerNames.Fits(name, PlayerNames.LongestFormation))
            session.Refuse(PlayerNames.NotAllowed);
        else if (savedArmies.Count >= MaxSaved)
            session.Refuse("Army_SavedFull", MaxSaved);
        else if (army is not null && Armies.IsLed(army))
        {
            var saved = new SavedArmy
            {
                FormationUid = session.World.NextUid('F'),
                Name = name,
                FormationId = army.Formation,
            };
            foreach (var hero in Armies.HeroesOf(session.Me, army))
                saved[HeroColumn(hero.ArmyPos)] = hero.Uid;
            savedArmies.Add(saved);
        }
    }

    /// <summary>
    /// Puts a saved army together in an empty slot of a city. Heroes who belong to another army or are busy by now are
    /// left out.
    /// </summary>
    static void OnLoad(Session session, LoadSavedArmy order)
    {
        if (
            session.Role.SavedArmies.Find(saved => saved.FormationUid == order.Saved) is not { } saved
            || Armies.Of(session.Me, order.Army) is not { } army
            || army.CityUID != order.City
            || Armies.IsLed(army)
        )
            return;
        var heroes = HeroesOf(session, saved);
        var freeHeroes = heroes.Where(place => Heroes.WhyNotFree(session.Me, place.Hero) is null).ToList();
        if (ArmyFeature.WhyNobodyCanJoin(session, army) is { } reason)
            session.Refuse(reason);
        else if (freeHeroes.Count == 0)
            session.Refuse(HeroDuties.Busy);
        else
        {
            foreach (var (position, hero) in freeHeroes)
                ArmyFeature.Join(session, army, hero, position, saved.FormationId);
            if (freeHeroes.Count < heroes.Count)
                session.Reply(SysInfo.Tip, "Army_SavedMissing", heroes.Count - freeHeroes.Count);
            ArmyFeature.SendHeroes(session, army);
        }
    }
}
