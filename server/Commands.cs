/*
 * Turns command numbers into text by reflecting once over the constants of two types; if constants
 * share a number, the first found gives the name.
 */
using System.Reflection;
using Common;

namespace Server;

static class Commands
{
    static readonly Dictionary<int, string> names = new[] { typeof(ClientMsgDefine), typeof(CustomHeader) }
        .SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static))
        .GroupBy(field => (int)field.GetRawConstantValue()!).ToDictionary(group => group.Key, group => group.First().Name);

    public static string NameOf(int command) => names.GetValueOrDefault(command, "command") + " " + command;
}
