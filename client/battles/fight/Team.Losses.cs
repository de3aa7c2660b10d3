namespace Ordovan.GameLogic.Scene.Fight;

// The soldiers on the screen who fall or flee when the team has losses.
public sealed partial class Team
{
    /// <summary>
    /// When a team has less than this share of its soldiers left, some of those on the screen run away instead of
    /// falling.
    /// </summary>
    const float FleeingShare = 0.4f;

    const float DistanceWithoutEnemy = 100;

    int initialSoldiers;
    int lastSoldierCount;

    /// <summary>
    /// Keeps the number of soldiers standing on the screen in proportion to those that the team has left. When the team
    /// has only a few left, some run away instead of falling.
    /// </summary>
    void UpdateStandingSoldiers()
    {
        var soldierCount = TeamSoldierCount;
        if (soldierCount == lastSoldierCount || initialSoldiers == 0)
            return;
        var wereHealed = soldierCount > lastSoldierCount;
        lastSoldierCount = soldierCount;
        var figuresOnScreen = 0;
        var standing = 0;
        foreach (var actor in actors)
        {
            // Count again each time, because several soldiers get out of a balloon when it lands.
            figuresOnScreen += actor.Soldiers.Length;
            foreach (var soldier in actor.Soldiers)
                if (soldier.IsStanding)
                    standing++;
        }
        var targetStanding = (figuresOnScreen * soldierCount + initialSoldiers - 1) / initialSoldiers;
        while (standing > targetStanding && FindNextVictim() is { } victim)
        {
            if (soldierCount < initialSoldiers * FleeingShare && standing % 2 == 0)
                victim.Flee();
            else
                victim.Fall(0);
            standing--;
        }
        // Soldiers who were healed stand up where they fell.
        while (wereHealed && standing < targetStanding && FindHealedSoldier() is { } healed)
        {
            healed.StandUp();
            standing++;
        }
    }

    Soldier? FindHealedSoldier()
    {
        foreach (var actor in actors)
        {
            if (actor.IsFallen)
                continue;
            foreach (var soldier in actor.Soldiers)
                if (!soldier.IsStanding)
                    return soldier;
        }
        return null;
    }

    /// <summary>
    /// Returns the soldier who falls or runs away next: the one nearest to an enemy. The last soldier of a figure is
    /// left out, because he falls together with it.
    /// </summary>
    Soldier? FindNextVictim()
    {
        var nearest = (Soldier?)null;
        var shortestDistance = float.MaxValue;
        foreach (var actor in actors)
        {
            var standing = 0;
            foreach (var soldier in actor.Soldiers)
                if (soldier.IsStanding)
                    standing++;
            if (standing < 2)
                continue;
            foreach (var soldier in actor.Soldiers)
            {
                var distance = soldier.OffsetToEnemy?.LengthSquared() ?? DistanceWithoutEnemy;
                if (!soldier.IsStanding || distance >= shortestDistance)
                    continue;
                nearest = soldier;
                shortestDistance = distance;
            }
        }
        return nearest;
    }
}
