namespace Client.Core;

/// <summary>For who acts only when something is no longer as he saw it last.</summary>
static class ChangeDetection
{
    /// <returns>Whether it was something else until now.</returns>
    public static bool SetIfChanged<T>(this ref T value, T newValue) where T : struct, IEquatable<T>
    {
        if (value.Equals(newValue)) return false;
        value = newValue;
        return true;
    }
}
