using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Saved armies. Players can save which heroes an army has, and put it together again in an empty slot.
/// </summary>
sealed class SavedArmyFeature : IFeature
{
    const int MostSaved = 30;

    static string Column(int position) => $"hero {position}";

    public void Register(Router router)
    {
        router.On(SavedArmyOrders.Save, OnSave);
        router.On(SavedArmyOrders.Delete, static (session, args) =>
        {
            var id = args.Text();
            if (Saved(session).Find(saved => saved.FormationUid == id) is { } unwanted)
                unwanted.Table.Remove(unwanted);
        });
        router.On<LoadSavedArmy>(SavedArmyOrders.Load, OnLoad);
    }

    static Table<SavedArmy> Saved(Session session) => session.Role.SavedArmies;

    /// <summary>Returns the heroes of a saved army whom the player still has, with their positions.</summary>
    static List<(int Position, Hero Hero)> HeroesOf(Session session, SavedArmy saved) =>
        [
            .. Enumerable
                .Range(Armies.Chief, Armies.LastPosition)
                .Select(position => (Position: position, Hero: Heroes.Of(session.Me, saved.GetText(Column(position)))!))
                .Where(static place => place.Hero is not null),
        ];

    static void OnSave(Session session, Args args)
    {
        var name = args.Text().Trim();
        var army = Armies.Of(session.Me, args.Text());
        // Delete saved armies whose heroes have all left: clients don't show them, but they would count towards the
        // limit.
        foreach (var row in Saved(session).Where(row => HeroesOf(session, row).Count == 0).ToList())
            row.Table.Remove(row);
        if (!PlayerNames.Fits(name, PlayerNames.LongestFormation))
            session.Refuse("ErrorCode21109");
        else if (Saved(session).Count >= MostSaved)
            session.Refuse("Army_SavedFull", MostSaved);
        else if (army is not null && Armies.IsLed(army))
            Saved(session)
                .Add([
                    ("formation uid", session.World.NextUid('F')),
                    ("name", name),
                    ("formation id", army.Formation),
                    .. Armies
                        .HeroesOf(session.Me, army)
                        .Select(static hero => (Column(hero.ArmyPos), (object)hero.Uid)),
                ]);
    }

    /// <summary>
    /// Puts a saved army together in an empty slot. Heroes who belong to another army or are busy by now are left out.
    /// </summary>
    static void OnLoad(Session session, LoadSavedArmy order)
    {
        if (Saved(session).Find(row => row.FormationUid == order.Saved) is not { } saved)
            return;
        var army = Armies.Of(session.Me, order.Army);
        var heroes = HeroesOf(session, saved);
        var freeHeroes = heroes.Where(place => Heroes.WhyNotFree(session.Me, place.Hero) is null).ToList();
        if (
            army is null
            || Armies.IsLed(army)
            || army.CityUID != order.City
            || Armies.Led(session.Me).Count() >= session.Role.CreateArmyMaxCounts
        )
            session.Refuse("CreateArmyMaxCount");
        else if (freeHeroes.Count == 0)
            session.Refuse(Heroes.Busy);
        else
        {
            foreach (var (position, hero) in freeHeroes)
                Armies.Join(session.Me, army, hero, position, saved.FormationId);
            if (freeHeroes.Count < heroes.Count)
                session.Refuse("Army_SavedMissing", heroes.Count - freeHeroes.Count);
            ArmyFeature.TellHeroes(session, army);
        }
    }
}
