namespace Brindlefog.Utilities;

/// <summary>The Set methods return a changed copy.</summary>
public static class Vector3Extension
{
    extension(Vector3 vector)
    {
        public Vector2 xy => new(vector.X, vector.Y);

        public Vector2 xz => new(vector.X, vector.Z);

        public Vector2 yz => new(vector.Y, vector.Z);

        public Vector3 SetX(float x) => vector with { X = x };

        public Vector3 SetY(float y) => vector with { Y = y };

        public Vector3 SetZ(float z) => vector with { Z = z };

        /// <summary>Drops Y, so it is the view from above.</summary>
        public Vector2 ToVector2() => vector.xz;

        public float Average() => (vector.X + vector.Y + vector.Z) / 3;
    }

    /// <summary>Puts the vector on the ground: Y becomes Z.</summary>
    public static Vector3 ToVector3(this Vector2 vector) => new(vector.X, 0, vector.Y);
}
