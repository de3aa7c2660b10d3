namespace Ordovan.GameLogic.UI;

/// <summary>The soldiers of an army as figures: one squad for each hero, the leader's first.</summary>
public static class Squads
{
    static readonly Color emptyColor = new(0.35f, 0.4f, 0.5f, 0.45f);
    static readonly Color normalColor = Colors.White;

    /// <summary>Returns the picture of a hero's soldiers, which depends on their class.</summary>
    public static string PictureOf(General hero) => "Squad_" + (hero.nSoldier + 1);

    /// <param name="row">The parent of the pictures, one for each hero that an army can have.</param>
    public static void Show(SceneObject row, ArmyInfo army)
    {
        var heroes = army.Heroes;
        heroes.Sort((hero, other) => (other.strUID == army.generalUID).CompareTo(hero.strUID == army.generalUID));
        for (var i = 0; i < row.Transform.Count; i++)
        {
            var squad = row.Transform[i].Owner;
            squad.SetActive(i < heroes.Count);
            if (i >= heroes.Count || squad.Get<CImage>() is not { } picture)
                continue;
            picture.ChangeSprite(PictureOf(heroes[i]));
            picture.Color = heroes[i].nCurSoldiers > 0 ? normalColor : emptyColor;
        }
    }
}
