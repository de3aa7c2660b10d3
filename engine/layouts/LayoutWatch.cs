namespace Engine;

static class LayoutWatch
{
    public static void Start(string folder) { }
    public static void Stop() { }
}
