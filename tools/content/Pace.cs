namespace ContentTool;

/// <summary>
/// How much of the slow work a run does. A normal build is Whole. The first start of the game makes the other runs one
/// after the other, and the game begins after the first of them. first.txt in the content lists what each run makes.
/// </summary>
public enum Pace
{
    Whole,
    Login,
    Role,
    World,
    Lessons,
    Rest,
}
