namespace System.Runtime.CompilerServices;

/// <summary>The compiler needs this class for records, and this framework doesn't have it.</summary>
static class IsExternalInit;
